/** The laboratories whose reports can be looked up by number on a public page. */
interface Lab {
  site: string;
  report: string;
}

const LABS: Record<string, Lab> = {
  GIA: { site: 'gia.edu', report: 'https://www.gia.edu/report-check?reportno=' },
  IGI: { site: 'igi.org', report: 'https://www.igi.org/verify-your-report/?r=' },
};

const linkAt = (lab: string, number: string) =>
  lab in LABS ? LABS[lab]!.report + encodeURIComponent(number) : '';

export const giaLink = (number: string) => linkAt('GIA', number);
export const igiLink = (number: string) => linkAt('IGI', number);

/** The laboratory's own page about a report; '' for a laboratory that has none. */
export const reportPage = linkAt;

/** Whether an address leads to a laboratory's site, which shows pages and hands out no files. */
export function isLabSite(address: string): boolean {
  const host = /^https?:\/\/(?:www\.)?([^/:?#]+)/i.exec(address)?.[1]?.toLowerCase();
  return Object.values(LABS).some(({ site }) => site === host);
}
