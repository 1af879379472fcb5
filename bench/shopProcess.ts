/** The sample shop as a child process, so that its work doesn't count as the app's CPU time. */
import { startShop } from '../sample/server';

export interface ShopAddress {
  url: string;
  /** By first name, in lower case. */
  tokens: Record<string, string>;
}

void startShop({ recordBodies: false }).then(({ url, state }) => {
  const tokens = state.customers.map((user) => [user.firstname.toLowerCase(), state.signIn(user)]);
  process.send?.({ url, tokens: Object.fromEntries(tokens) } satisfies ShopAddress);
});
process.once('disconnect', () => process.exit());
