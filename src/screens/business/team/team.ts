import { asFlag, asId, asList, asRecord, asText, firstFilled, type Fields } from '@/net/reading';

export const TEAM_ROLES = [
  { role: 'buyer', short: 'Buyer', label: 'Buyer — stock, orders, production' },
  { role: 'accounts', short: 'Accounts', label: 'Accounts — bills, payments, statements' },
] as const;

function readMember(value: unknown) {
  const { id, name, email, role, disabled, last_login } = asRecord(value);
  return {
    id: asId(id),
    name: asText(name),
    email: asText(email),
    role: asText(role),
    disabled: asFlag(disabled),
    last_login: asText(last_login),
  };
}
export type TeamMember = ReturnType<typeof readMember>;

export const readTeam = (response: Fields) =>
  asList(firstFilled(response, 'members', 'team'), readMember);

export const EMPTY_MEMBER = { name: '', email: '', password: '', role: 'buyer' };
export type NewMember = typeof EMPTY_MEMBER;

export const isComplete = ({ name, email, password }: NewMember) =>
  name.trim() !== '' && /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email.trim()) && password !== '';
