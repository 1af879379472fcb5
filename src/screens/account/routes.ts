import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    AccountHub: NoParams;
    EditProfile: NoParams;
    ChangePassword: NoParams;
    DeleteAccount: NoParams;
    LoginHistory: NoParams;
    Addresses: NoParams;
    UserAccess: NoParams;
    NotificationSettings: NoParams;
    Notifications: NoParams;
    Contact: NoParams;
    ReferEarn: NoParams;
    Rewards: NoParams;
    Emi: { amount?: number };
    Page: { slug?: string };
  }
}

export const routes = {
  AccountHub: () => import('./hub/AccountHubScreen').then((m) => m.AccountHubScreen),
  EditProfile: () => import('./profile/EditProfileScreen').then((m) => m.EditProfileScreen),
  ChangePassword: () =>
    import('./security/ChangePasswordScreen').then((m) => m.ChangePasswordScreen),
  DeleteAccount: () => import('./security/DeleteAccountScreen').then((m) => m.DeleteAccountScreen),
  LoginHistory: () => import('./security/LoginHistoryScreen').then((m) => m.LoginHistoryScreen),
  Addresses: () => import('./addresses/AddressesScreen').then((m) => m.AddressesScreen),
  UserAccess: () => import('./access/UserAccessScreen').then((m) => m.UserAccessScreen),
  NotificationSettings: () =>
    import('./notifications/NotificationSettingsScreen').then((m) => m.NotificationSettingsScreen),
  Notifications: () =>
    import('./notifications/NotificationsScreen').then((m) => m.NotificationsScreen),
  Contact: () => import('./contact/ContactScreen').then((m) => m.ContactScreen),
  ReferEarn: () => import('./loyalty/ReferScreen').then((m) => m.ReferScreen),
  Rewards: () => import('./loyalty/RewardsScreen').then((m) => m.RewardsScreen),
  Emi: () => import('./loyalty/EmiScreen').then((m) => m.EmiScreen),
  Page: () => import('./pages/PageScreen').then((m) => m.PageScreen),
} satisfies Partial<Loaders>;
