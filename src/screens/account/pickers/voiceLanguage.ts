import { deviceStorage } from '@/platform/deviceStorage';

export const CUST_VOICE_LANG_KEY = deviceStorage.voiceLanguage.name;

/** The chosen speech language, such as "hi-IN"; '' for the device's language. */
export const getVoiceLang = async () => (await deviceStorage.voiceLanguage.read()) ?? '';
export const setVoiceLang = (code: string) => deviceStorage.voiceLanguage.write(code);

export const VOICE_LANGUAGES = [
  { code: '', label: 'Device language (device)' },
  { code: 'th-TH', label: 'ไทย (Thai)' },
  { code: 'en-IN', label: 'English (IN)' },
  { code: 'en-US', label: 'English (US)' },
  { code: 'hi-IN', label: 'हिन्दी (Hindi)' },
  { code: 'gu-IN', label: 'ગુજરાતી (Gujarati)' },
  { code: 'zh-CN', label: '中文 (Chinese)' },
  { code: 'ar-SA', label: 'العربية (Arabic)' },
  { code: 'it-IT', label: 'Italiano' },
];
