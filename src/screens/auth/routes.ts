/*
 * Maps three routes to loaders that import a screen when it is needed, and merges the types of
 * their parameters into the shared `RouteParams`.
 */
import type { NavEntry } from '@/ui/navigation/nav';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    /** `opener`: the screen that was open when the session ended. */
    Login: { role?: string; opener?: NavEntry };
    Signup: NoParams;
    Forgot: NoParams;
  }
}

/**
 * `satisfies` checks the loaders but keeps the exact route names in the type.
 */
export const routes = {
  Login: () => import('./login/LoginScreen').then((m) => m.LoginScreen),
  Signup: () => import('./signup/SignupScreen').then((m) => m.SignupScreen),
  Forgot: () => import('./forgot/ForgotScreen').then((m) => m.ForgotScreen),
} satisfies Partial<Loaders>;
