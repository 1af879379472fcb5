/*
 * Words the two ways an account deletion can stop: a form that isn't ready to send, and a reply
 * that didn't confirm it. Both functions return the text to show; the form check returns '' when
 * it passes.
 */
import { asText } from '@/net/reading';
import { isUnanswered } from '@/net/result';

export function deletionValidation(password: string, confirmation: string) {
  if (!password) return 'Please enter your password.';
  return confirmation.trim().toUpperCase() === 'DELETE' ? '' : 'Type DELETE to confirm.';
}

/**
 * Matched against the server's message, so 'Route Not Found' leads to the advice about trying
 * again and isn't shown as it is.
 */
const ENDPOINT_MISSING = /not found|404|unknown|no route|invalid server response/i;

/** Tells a refusal, such as a wrong password, from a server that can't delete or didn't answer. */
export function deletionFailure(response: { message?: unknown }, email: string) {
  const message = asText(response.message);
  const isLost = isUnanswered(response);
  if (!isLost && !ENDPOINT_MISSING.test(message)) {
    return message || 'Could not delete your account. Please try again.';
  }
  const advice = email
    ? `Try again or email ${email} to request account deletion.`
    : 'Please try again when you are back online.';
  const state = isLost
    ? 'The server didn’t answer, so your account may have been deleted already.'
    : 'Your account is still active.';
  return `Deletion was not confirmed. ${advice} ${state}`;
}
