import { expect, test } from './fixtures';

/** The fields of React's internal node that are read here. */
interface Fiber {
  type: unknown;
  memoizedProps: {
    piece?: { id: number };
    value?: { toggle?: unknown; selection?: unknown };
  } | null;
  flags: number;
  alternate: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
}

interface Probe {
  /** Selects pieces as a confirmed scan does, but without the camera. */
  select: (ids: number[]) => void;
  /** Since the last `select`: the pieces whose rows rendered, and how many components did. */
  rows: number[];
  renders: number;
}
declare const probe: Probe;

/** Runs in the page, before React does. */
function installProbe() {
  const PERFORMED_WORK = 1;
  let toggle: (piece: object) => void;
  const own: Probe = {
    rows: [],
    renders: 0,
    select(ids) {
      Object.assign(own, { rows: [], renders: 0 });
      for (const id of ids) {
        const codes = { design: `A${id}`, item_code: `SD${id}` };
        toggle({ id, name: `Ring ${id}`, price: 100, fromRegister: true, ...codes });
      }
    },
  };
  /** Counts only inside the counter: the home tab below it may still be loading. */
  function visit(fiber: Fiber, inCounter = false) {
    const { piece, value } = fiber.memoizedProps ?? {};
    if (value?.toggle && value.selection) {
      toggle = value.toggle as typeof toggle;
      inCounter = true;
    }
    if (inCounter && fiber.flags & PERFORMED_WORK && typeof fiber.type !== 'string') {
      own.renders++;
      if (piece) own.rows.push(piece.id);
    }
    // React skipped this subtree, so its flags are those of an earlier commit.
    if (fiber.child === fiber.alternate?.child) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child, inCounter);
  }
  Object.assign(globalThis, {
    probe: own,
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_: number, root: { current: Fiber }) => visit(root.current),
    },
  });
}

test('with 300 pieces selected, adding one renders that row and the totals', async ({
  page,
  openAs,
}) => {
  await page.addInitScript(installProbe);
  await openAs('vikram', { route: 'Exhibition', edition: 'halcyra' });
  await page.getByText('Select or add a customer').click();
  const evenIds = Array.from({ length: 300 }, (_, index) => 2 * index + 2);
  await page.evaluate((ids) => probe.select(ids), evenIds);
  await expect(page.getByText('€30,000')).toBeVisible();
  await expect(page.getByRole('checkbox', { name: 'Ring 4 A4' })).toBeVisible();
  // The list renders the rows beyond its edge a little later.
  let seen = -1;
  await expect
    .poll(async () => seen === (seen = await page.evaluate(() => probe.renders)), {
      intervals: [500],
    })
    .toBe(true);
  expect(await page.getByRole('checkbox').count()).toBeLessThan(30);

  // In sight, where it moves the rows below it; then far out of sight.
  for (const [id, total, rows] of [
    [3, '€30,100', [3]],
    [999, '€30,200', []],
  ] as const) {
    await page.evaluate((added) => probe.select([added]), id);
    await expect(page.getByText(total)).toBeVisible();
    const rendered = await page.evaluate(() => ({ rows: probe.rows, renders: probe.renders }));
    expect([...new Set(rendered.rows)]).toEqual(rows);
    // About 60 components render for the totals and the list, about 150 with the new row.
    expect(rendered.renders).toBeLessThan(220);
  }
});
