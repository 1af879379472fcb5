export { ThemePicker } from './appearance/ThemePicker';
export { CurrencyPicker } from './pickers/CurrencyPicker';
export { getVoiceLang } from './pickers/voiceLanguage';

/** The area's tab of the main screen, loaded when it is first shown. */
export const tabs = { account: () => import('./tab/AccountTab').then((m) => m.AccountTab) };
