import type { Fields, Id } from '@/net/reading';

/** The signed-in customer or staff member. String fields are coerced when parsed. */
export interface SessionUser {
  id?: Id;
  customer_id?: Id;
  name?: string;
  email?: string;
  phone?: string;
  /** The name that the account screens prefer, if the server sends it. */
  display_name?: string;
  ledger_name?: string;
  city?: string;
  state?: string;
  address?: string;
  role?: string;
  twofa_enabled?: boolean;
  reward_points?: number;
  /** All other fields that the server sent. */
  [field: string]: unknown;
}

/** The result of a sign-in or account action. */
export interface AuthResult {
  ok: boolean;
  /** Always set on a failure. */
  message?: string;
  /** The change may have been made although it failed; see `isUnanswered`. */
  _unanswered?: boolean;
  token?: string;
  user?: SessionUser;
  /** The route to open when the ERP server reports that the user is a customer. */
  portal?: 'Main';
  customerMode?: true;
}

export interface AccountActions {
  login: (email: string, password: string, extra?: Fields) => Promise<AuthResult>;
  /** `exclusive` if the token may be somebody else's; see `startSession`. */
  loginWithToken: (token: string, exclusive?: boolean) => Promise<AuthResult>;
  erpLogin: (
    companyCode: string,
    email: string,
    password: string,
    extra?: Fields,
  ) => Promise<AuthResult>;
  erpLoginWithToken: (token: string, exclusive?: boolean) => Promise<AuthResult>;
  erpSwitchUser: (id: Id) => Promise<AuthResult>;
  erpSwitchBack: () => Promise<AuthResult>;
  register: (details: Fields) => Promise<AuthResult>;
  logout: () => Promise<void>;
  forgotPassword: (email: string) => Promise<AuthResult>;
  resetPassword: (details: { email: string; otp: string; password: string }) => Promise<AuthResult>;
  phoneSendOtp: (phone: string) => Promise<AuthResult>;
  phoneVerifyOtp: (phone: string, code: string) => Promise<AuthResult>;
  phoneFirebaseLogin: (idToken: string) => Promise<AuthResult>;
  changePassword: (current: string, next: string) => Promise<AuthResult>;
  saveProfile: (profile: Fields) => Promise<AuthResult>;
}
