import { encodeComponent } from '@/lib/uri';

/** Labs whose reports can be looked up by number on their website. */
interface Lab {
  site: string;
  report: string;
}

const LABS: Record<string, Lab> = {
  GIA: { site: 'gia.edu', report: 'https://www.gia.edu/report-check?reportno=' },
  IGI: { site: 'igi.org', report: 'https://www.igi.org/verify-your-report/?r=' },
};

const labLink = (lab: string, number: string) =>
  lab in LABS ? LABS[lab]!.report + encodeComponent(number) : '';

export const giaLink = (number: string) => labLink('GIA', number);
export const igiLink = (number: string) => labLink('IGI', number);

/** The lab's web page for a report; '' for an unknown lab. */
export const reportUrl = labLink;

/** Lab sites serve web pages, never downloadable files. */
export function isLabSite(url: string): boolean {
  const host = /^https?:\/\/(?:www\.)?([^/:?#]+)/i.exec(url)?.[1]?.toLowerCase();
  return Object.values(LABS).some(({ site }) => site === host);
}
