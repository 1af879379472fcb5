/** Lets the team chat ask for the push token, which belongs to a layer above this one. */
type PushTokenSource = (provider: string) => Promise<string>;

let source: PushTokenSource | null = null;

export const connectPush = (ensureToken: PushTokenSource) => void (source = ensureToken);

/** The device's push token; '' when there is none. */
export const devicePushToken = async () => (await source?.('fcm').catch(() => '')) ?? '';
