import { asText } from '@/net/reading';

export function deletionValidation(password: string, confirmation: string) {
  if (!password) return 'Please enter your password.';
  return confirmation.trim().toUpperCase() === 'DELETE' ? '' : 'Type DELETE to confirm.';
}

const ENDPOINT_MISSING = /not found|404|unknown|no route|invalid server response/i;

/** Tells a refusal, such as a wrong password, from a request that nothing acted on. */
export function deletionFailure(
  response: { message?: unknown; _network?: unknown },
  email: string,
) {
  const message = asText(response.message);
  if (!response._network && !ENDPOINT_MISSING.test(message)) {
    return message || 'Could not delete your account. Please try again.';
  }
  return email
    ? `Deletion was not confirmed. Try again or email ${email} to request account deletion. Your account is still active.`
    : 'Deletion was not confirmed. Please try again when you are back online. Your account is still active.';
}
