export { ThemePicker } from './appearance/ThemePicker';
export { CurrencyPicker } from './pickers/CurrencyPicker';
export { LanguagePicker } from './pickers/LanguagePicker';
export { CUST_VOICE_LANG_KEY, getVoiceLang } from './pickers/voiceLanguage';
export { VoiceLanguagePicker } from './pickers/VoiceLanguagePicker';

/** The area's tab of the main screen, loaded when it is first shown. */
export const tabs = { account: () => import('./tab/AccountTab').then((m) => m.AccountTab) };
