/** The message of the first rule that fails, or '' when both values are valid. */
export function profileValidation(name: string, mobile: string): string {
  if (!name.trim()) return 'Name cannot be empty.';
  if (name.trim().length > 150) return 'Name must be 150 characters or fewer.';
  const digits = mobile.replace(/\D/g, '').length;
  const isPhone = /^[\d+\s().-]+$/.test(mobile) && digits >= 6 && digits <= 15;
  return !mobile.trim() || isPhone ? '' : 'Enter a valid mobile number with 6 to 15 digits.';
}
