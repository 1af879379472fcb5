/** The staff server's methods as the storefront's pages call them: a failure has a `message`. */
import { erpapi, getErpToken } from '../erp';
import { asRecord } from '../reading';

type Client = typeof erpapi;
type Served = Extract<keyof Client, `erp${string}` | `sticky${string}` | 'notificationsList'>;
type Spoken<Call> = Call extends (...args: infer Args) => Promise<infer Answer>
  ? (...args: Args) => Promise<Answer & { readonly success?: unknown; readonly message?: unknown }>
  : Call;

function spoken(answer: unknown) {
  const { error, ...rest } = asRecord(answer);
  return error && !('success' in rest)
    ? { error, ...rest, success: false, message: error }
    : answer;
}

const served = Object.entries(erpapi)
  .filter(([name]) => /^(erp|sticky|notificationsList$)/.test(name))
  .concat([['erpScreensConfig', erpapi.screensConfig]])
  .map(([name, call]) => [
    name,
    (...args: unknown[]) => {
      const answer = (call as (...args: unknown[]) => unknown)(...args);
      // Addresses are answered at once, and as they are.
      return answer instanceof Promise ? answer.then(spoken) : answer;
    },
  ]);

export const staff = Object.fromEntries(served) as { [Name in Served]: Spoken<Client[Name]> } & {
  erpScreensConfig: Spoken<Client['screensConfig']>;
};

/** Whether staff work can reach its server. */
export const erpReady = () => getErpToken() !== null;
