/** ERP methods exposed on the storefront client, where a failure has `success` and `message`. */
import { erpapi, getErpToken } from '../erp';
import { asRecord } from '../reading';

type ErpClient = typeof erpapi;
type ErpMethodName = Extract<
  keyof ErpClient,
  `erp${string}` | `sticky${string}` | 'notificationsList'
>;
type Normalized<Method> = Method extends (...args: infer Args) => Promise<infer Result>
  ? (...args: Args) => Promise<Result & { readonly success?: unknown; readonly message?: unknown }>
  : Method;

function _chatNorm(response: unknown) {
  const { error, ...rest } = asRecord(response);
  return error && !('success' in rest)
    ? { error, ...rest, success: false, message: error }
    : response;
}

const methods = Object.entries(erpapi)
  .filter(([name]) => /^(erp|sticky|notificationsList$)/.test(name))
  .concat([['erpScreensConfig', erpapi.screensConfig]])
  .map(([name, method]) => [
    name,
    (...args: unknown[]) => {
      const response = (method as (...args: unknown[]) => unknown)(...args);
      // URL builders are synchronous; their result passes through unchanged.
      return response instanceof Promise ? response.then(_chatNorm) : response;
    },
  ]);

export const staff = Object.fromEntries(methods) as {
  [Name in ErpMethodName]: Normalized<ErpClient[Name]>;
} & {
  erpScreensConfig: Normalized<ErpClient['screensConfig']>;
};

/** Whether there is an ERP token. */
export const erpReady = () => getErpToken() !== null;
