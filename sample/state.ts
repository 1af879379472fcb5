import { randomBytes, randomInt } from 'node:crypto';
import type { Server } from 'socket.io';

import { shopConfig } from './data/config';
import { people, type Customer, type Staff } from './data/people';
import { seededEnquiries, type Enquiry } from './enquiries';
import type { Hold } from './holds';

const MAX_UPLOADS = 1000;
const MAX_UPLOAD_BYTES = 256 << 20;

type Side = 'storefront' | 'erp' | 'hrm';

/** A message that a real shop would send by mail or text message. */
interface Message {
  to: string;
  text: string;
  code?: string;
}

interface Code {
  code: string;
  until: number;
  tries: number;
}

const CODE_LIFE = 5 * 60_000;

/** The state of one running shop. Tests may read and change it. */
export class ShopState {
  /** `log` receives the lines for the terminal. */
  constructor(readonly log: (line: string) => void = () => undefined) {}

  private skipped = 0;
  private due: { at: number; run: () => void }[] = [];
  now = () => Date.now() + this.skipped;
  /** Advances the shop's clock, so that codes and holds expire and delayed replies are sent. */
  advanceClock(ms: number) {
    this.skipped += ms;
    this.catchUp();
  }
  /** Like `setTimeout`, but with the shop's clock. */
  after(ms: number, run: () => void) {
    this.due.push({ at: this.now() + ms, run });
    setTimeout(() => this.catchUp(), ms + 1).unref();
  }
  private catchUp() {
    const now = this.now();
    const ready = this.due.filter(({ at }) => at <= now).sort((a, b) => a.at - b.at);
    this.due = this.due.filter(({ at }) => at > now);
    for (const { run } of ready) run();
  }

  private lastId = 9000;
  newId = () => ++this.lastId;

  readonly config = shopConfig();
  readonly customers: Customer[] = people().customers;
  readonly staff: Staff[] = people().staff;

  /** Undefined for '': users who signed up by phone have no email address. */
  customerWith = (email: string) =>
    email ? this.customers.find((one) => one.email === email.toLowerCase()) : undefined;

  private readonly sessions = new Map<string, { side: Side; id: number }>();

  /** Signs a user in without a password; returns the token. */
  signIn(who: Customer | Staff, side: Side = 'storefront') {
    const part = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
    const payload = { sub: who.id, email: who.email, side };
    const parts = [part({ alg: 'none' }), part(payload), randomBytes(18).toString('base64url')];
    const token = parts.join('.');
    this.sessions.set(token, { side, id: who.id });
    return token;
  }
  signOut = (token: string) => this.sessions.delete(token);
  /** Ends every session of a user, as after a changed password. */
  signOutEverywhere(id: number, but?: string) {
    for (const [token, session] of this.sessions) {
      if (session.id === id && token !== but) this.sessions.delete(token);
    }
  }
  customerOf = (token: string) => this.personOf(token, 'storefront', this.customers);
  staffOf = (token: string, side: 'erp' | 'hrm') => this.personOf(token, side, this.staff);
  private personOf<P extends { id: number }>(token: string, side: Side, among: P[]) {
    const session = this.sessions.get(token);
    return session?.side === side ? among.find(({ id }) => id === session.id) : undefined;
  }

  readonly messages: Message[] = [];
  send(message: Message) {
    this.messages.push(message);
    this.log(`To ${message.to}: ${message.text}`);
  }

  private readonly codes = new Map<string, Code>();
  sendCode(to: string, purpose: string) {
    const code = String(randomInt(100_000, 1_000_000));
    this.codes.set(to, { code, until: this.now() + CODE_LIFE, tries: 5 });
    this.send({ to, code, text: `${code} is your code to ${purpose}.` });
  }
  /** A code can be used once, within five minutes and five attempts. */
  useCode(to: string, code: string) {
    const sent = this.codes.get(to);
    if (!sent || sent.until < this.now() || sent.tries-- <= 0) return false;
    if (sent.code !== code) return false;
    this.codes.delete(to);
    return true;
  }

  /** Every sign-in of every customer, newest first. */
  readonly logins: ({ id: number; customer: number } & Record<string, unknown>)[] = [];

  private readonly hearts = new Map<number, Set<number>>();
  /** The pieces that a customer saved, in the order in which they were saved. */
  saved = (customer: number) => [...(this.hearts.get(customer) ?? [])];
  save(customer: number, piece: number, on: boolean) {
    const pieces = this.hearts.get(customer) ?? new Set();
    if (on) pieces.add(piece);
    else pieces.delete(piece);
    this.hearts.set(customer, pieces);
  }

  /** What the business portal offers: a feature is on unless it is false here. */
  readonly features: Record<string, unknown> = {};
  readonly holds: Hold[] = [];
  readonly enquiries: Enquiry[] = seededEnquiries(this);
  /** Pieces that were sold while the shop was open. */
  readonly sold = new Set<number>();

  /** Uploaded files by URL. */
  readonly files = new Map<string, { data: Buffer; type: string }>();
  /** Stores a buffer or a data URI and returns its URL. */
  storeFile(file: Buffer | string, type = 'application/octet-stream') {
    const [, named = type, base64 = ''] = /^data:([^;,]+);base64,(.*)$/s.exec(String(file)) ?? [];
    const data = typeof file === 'string' ? Buffer.from(base64, 'base64') : file;
    const kind = typeof file === 'string' ? named : type;
    const address = `/media/uploads/${this.newId()}.${/\/([\w.-]+)/.exec(kind)?.[1] ?? 'bin'}`;
    this.files.set(address, { data, type: kind });
    this.evictFiles();
    return address;
  }

  /** Uploads are kept in memory, so the oldest are deleted. */
  private evictFiles() {
    let bytes = [...this.files.values()].reduce((sum, { data }) => sum + data.length, 0);
    for (const [address, { data }] of this.files) {
      if (bytes <= MAX_UPLOAD_BYTES && this.files.size <= MAX_UPLOADS) return;
      this.files.delete(address);
      bytes -= data.length;
    }
  }

  /** Devices that asked for notifications, by their token. */
  readonly devices = new Map<string, { customer: number | null } & Record<string, unknown>>();
  readonly errorReports: Record<string, unknown>[] = [];
  readonly usageEvents: Record<string, unknown>[] = [];

  live?: Server;
  /** Emits a socket event to a customer's open apps. */
  emit(customer: number, event = 'customer:status', payload: object = {}) {
    this.live?.to(`customer:${customer}`).emit(event, payload);
  }
}

/** An area's state, created on first use for each running shop: `ordersOf(shop)`. */
export function shopData<T>(create: (shop: ShopState) => T): (shop: ShopState) => T {
  const byShop = new WeakMap<ShopState, T>();
  return (shop) => {
    if (!byShop.has(shop)) byShop.set(shop, create(shop));
    return byShop.get(shop) as T;
  };
}
