/** The notification sound and the Android notification channel. */
import notificationSound from '@assets/notification.wav';

import { playSound } from '@/platform/sound';

export const NOTIFY_CHANNEL = 'quenza_alerts_v2';
export const SOUND_NAME = 'notification.wav';
export const NOTIFY_SOUND = notificationSound;

export const playNotifySound = (volume = 0.9) => void playSound(NOTIFY_SOUND, volume);
