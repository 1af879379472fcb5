import type { IconName } from '@/ui/Icon';

import type { routes } from '../routes';

export type Picker = 'appearance' | 'language' | 'voice';

export interface HubRow {
  /** Its feature flag in the module `more`. */
  key: string;
  label: string;
  sub: string;
  icon: IconName;
  to: { route: keyof typeof routes } | { picker: Picker } | { tab: string };
  adminOnly?: boolean;
  /** No flag can hide it. */
  always?: boolean;
}

export const HUB_ROWS: HubRow[] = [
  {
    key: 'edit_profile',
    label: 'Edit Profile',
    sub: 'Name, phone, email',
    icon: 'person-outline',
    to: { route: 'EditProfile' },
  },
  {
    key: 'addresses',
    label: 'Addresses',
    sub: 'Delivery addresses',
    icon: 'location-outline',
    to: { route: 'Addresses' },
  },
  {
    key: 'change_password',
    label: 'Change Password',
    sub: 'Update your password',
    icon: 'lock-closed-outline',
    to: { route: 'ChangePassword' },
  },
  {
    key: 'notifications',
    label: 'Notifications',
    sub: 'Alerts & updates',
    icon: 'notifications-outline',
    to: { route: 'Notifications' },
  },
  {
    key: 'notify_settings',
    label: 'Notification Settings',
    sub: 'How long before each reminder arrives',
    icon: 'alarm-outline',
    to: { route: 'NotificationSettings' },
  },
  {
    key: 'login_activity',
    label: 'Login Activity',
    sub: 'Recent sign-ins',
    icon: 'time-outline',
    to: { route: 'LoginHistory' },
  },
  {
    key: 'appearance',
    label: 'Appearance',
    sub: 'Theme & text size · applies app-wide',
    icon: 'color-palette-outline',
    to: { picker: 'appearance' },
  },
  {
    key: 'language',
    label: 'Language',
    sub: 'App language',
    icon: 'language-outline',
    to: { picker: 'language' },
  },
  {
    key: 'voice_language',
    label: 'Voice Language',
    sub: 'Used for voice typing & transcripts',
    icon: 'mic-outline',
    to: { picker: 'voice' },
  },
  {
    key: 'user_access',
    label: 'User Access',
    sub: 'Assign features & screens per user',
    icon: 'shield-checkmark-outline',
    to: { route: 'UserAccess' },
    adminOnly: true,
  },
  {
    key: 'account_settings',
    label: 'More Preferences',
    sub: 'Currency and account options',
    icon: 'settings-outline',
    to: { tab: 'account' },
  },
  {
    key: 'delete_account',
    label: 'Delete Account',
    sub: 'Permanently remove your account',
    icon: 'trash-outline',
    to: { route: 'DeleteAccount' },
    always: true,
  },
];
