import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    /** `orderForm`: the params of an order form that was open when the session ended. */
    Login: { role?: string; orderForm?: object };
    Signup: NoParams;
    Forgot: NoParams;
  }
}

export const routes = {
  Login: () => import('./login/LoginScreen').then((m) => m.LoginScreen),
  Signup: () => import('./signup/SignupScreen').then((m) => m.SignupScreen),
  Forgot: () => import('./forgot/ForgotScreen').then((m) => m.ForgotScreen),
} satisfies Partial<Loaders>;
