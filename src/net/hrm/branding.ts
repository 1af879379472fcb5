/** Branding and broadcasts. */
import { failure } from './core';
import { get, post, posts, reads } from './requests';
import { asText, type Id } from '../reading';
import type { HrmResult } from '../result';

interface Broadcast {
  title: string;
  body: string;
  url?: string;
  voice?: boolean;
  /** Only these users; an empty list is not sent. */
  user_ids?: readonly Id[];
}

/**
 * `FileReader` reports through events, so its handlers are set before the read starts; `asText`
 * narrows a result that the types also allow to be a buffer or null.
 */
const toDataUri = (data: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(asText(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(data);
  });

export const branding = {
  ...reads({
    branding: '/branding',
    brandingSettings: '/branding-settings',
  }),
  ...posts({
    saveBranding: '/save-branding',
  }),

  async uploadBanner(uri: string, _ignored?: unknown, mime?: string): Promise<HrmResult> {
    try {
      const blob = await (await fetch(uri)).blob();
      const image = await toDataUri(blob);
      // Without `await`, a rejection would escape this `catch`. The caller's `mime` comes first,
      // then the blob's own type if it has one.
      return await post('/upload-banner', { image, mime: mime || blob.type || 'image/jpeg' });
    } catch {
      return failure('Upload failed');
    }
  },
  // `voice` is always sent, as 1 or 0, while an empty `url` or `user_ids` is left out: a title and
  // body alone give `voice: 0` and no other field.
  webpushSend: ({ title, body, url, voice, user_ids }: Broadcast) =>
    post('/webpush/send', {
      title,
      body,
      voice: voice ? 1 : 0,
      ...(url && { url }),
      ...(user_ids?.length ? { user_ids } : {}),
    }),
  broadcasts: (limit?: number) => get('/broadcasts', { limit }),
};
