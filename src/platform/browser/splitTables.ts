const DISPLAY: Record<string, string> = { TR: 'table', TH: 'table-cell', TD: 'table-cell' };

/**
 * Makes each row a table of its own, for Firefox, which never breaks a table between columns. The
 * cells keep their places and widths. A row taller than a page breaks inside, as a flex box.
 */
export function splitTables(body: HTMLElement, pageHeight: number) {
  for (const table of Array.from(body.querySelectorAll('table'))) {
    if (table.tFoot) table.append(table.tFoot);
    overlapBorders(Array.from(table.rows));
  }
  const parts = body.querySelectorAll<HTMLElement>(
    'table, caption, thead, tbody, tfoot, tr, th, td',
  );
  const visible = Array.from(parts).filter((part) => part.getClientRects().length > 0);
  const boxes = new Map(visible.map((part) => [part, part.getBoundingClientRect()]));
  for (const [part, box] of boxes) {
    const isTallRow = part.tagName === 'TR' && box.height > pageHeight;
    const width = part.matches('table, th, td') ? `${box.width}px` : '100%';
    const display = isTallRow ? 'flex' : (DISPLAY[part.tagName] ?? 'block');
    part.style.cssText += `;display:${display};table-layout:fixed;box-sizing:border-box;width:${width}`;
    // This loop comes to the added cell, too.
    if (part.matches('[rowspan]')) continueBelow(part as HTMLTableCellElement, boxes);
  }
}

/** Adds an empty cell to the next row that this cell spans, which spans the rest of them. */
function continueBelow(cell: HTMLTableCellElement, boxes: Map<HTMLElement, DOMRect>) {
  const row = cell.parentElement?.nextElementSibling;
  const box = boxes.get(cell);
  if (cell.rowSpan < 2 || !row || !box) return;
  const rest = cell.cloneNode() as HTMLTableCellElement;
  rest.rowSpan = cell.rowSpan - 1;
  boxes.set(rest, box);
  const others = Array.from(row.children) as HTMLElement[];
  const right = others.find((other) => (boxes.get(other)?.left ?? 0) > box.left);
  row.insertBefore(rest, right ?? null);
}

/** Collapsed borders are a single line between two rows. */
function overlapBorders(rows: HTMLTableRowElement[]) {
  const borders = rows.map(({ cells }) => cells[0] && getComputedStyle(cells[0]));
  rows.forEach((row, index) => {
    const [above, own] = [borders[index - 1], borders[index]];
    if (!above || own?.borderCollapse !== 'collapse') return;
    const shared = Math.min(parseFloat(above.borderBottomWidth), parseFloat(own.borderTopWidth));
    row.style.marginTop = `${-shared}px`;
  });
}
