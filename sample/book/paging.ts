const PER_PAGE = 20;

/** One page of a portal list, with the counts that its pager needs. */
export function pageOf<T>(all: readonly T[], page: string | undefined) {
  const from = ((Number(page) || 1) - 1) * PER_PAGE;
  const pages = Math.ceil(all.length / PER_PAGE);
  return { rows: all.slice(from, from + PER_PAGE), total: all.length, per: PER_PAGE, pages };
}

/** Whether one of the values contains the search text, in any case. */
export const mentions = (search: string | undefined, ...values: (string | undefined)[]) =>
  values
    .join(' ')
    .toLowerCase()
    .includes((search ?? '').toLowerCase());
