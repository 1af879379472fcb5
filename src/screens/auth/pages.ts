/**
 * Maps route names to loaders that import each screen on demand.
 */
export const pages = {
  Login: () => import('./login/LoginScreen').then((m) => m.LoginScreen),
  Signup: () => import('./signup/SignupScreen').then((m) => m.SignupScreen),
  Forgot: () => import('./forgot/ForgotScreen').then((m) => m.ForgotScreen),
};
