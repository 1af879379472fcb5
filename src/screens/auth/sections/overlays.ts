/** Only administrators ever see these, so they are loaded on first use. */
export { SectionMenu } from './SectionMenu';
export { ViewAsBanner } from './ViewAsBanner';
