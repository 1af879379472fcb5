import { comingSoon } from '@/ui/navigation/comingSoon';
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
  AccountHub: comingSoon('AccountHub'),
  EditProfile: comingSoon('EditProfile'),
  ChangePassword: comingSoon('ChangePassword'),
  DeleteAccount: comingSoon('DeleteAccount'),
  LoginHistory: comingSoon('LoginHistory'),
  Addresses: comingSoon('Addresses'),
  UserAccess: comingSoon('UserAccess'),
  NotificationSettings: comingSoon('NotificationSettings'),
  Notifications: comingSoon('Notifications'),
  Contact: comingSoon('Contact'),
  ReferEarn: comingSoon('ReferEarn'),
  Rewards: comingSoon('Rewards'),
  Emi: comingSoon('Emi'),
  Page: comingSoon('Page'),
} satisfies Partial<Loaders>;
