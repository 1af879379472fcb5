import { useState } from 'react';

import { postToPortal, type PortalReply } from '@/net/portal';
import type { Fields } from '@/net/reading';
import { useWrite } from '@/ui/data/useWrite';
import type { WriteCallbacks } from '@/ui/data/writeStore';

import { uploadPhotos, type PortalPhoto } from './photos';
import { alertFailure } from '../kit/usePortalPost';

/** The body of a request to the portal; its other fields depend on its type. */
type PortalRequest = { type: string } & Fields;

interface PhotoRequestOptions extends Pick<
  WriteCallbacks<PortalReply>,
  'unconfirmed' | 'onUnconfirmed'
> {
  /** The progress text before the first upload. */
  startText: string;
  onSent: (reply: PortalReply) => void;
}

/**
 * Uploads a form's photos, then posts its request with them. `progress` is '' while idle; it also
 * covers the photo picker, so that no request leaves without the photos just chosen.
 */
export function usePhotoRequest({ startText, onSent, ...unanswered }: PhotoRequestOptions) {
  const [step, setStep] = useState('');
  const [isPicking, setPicking] = useState(false);
  const { run, busy } = useWrite(
    async (body: PortalRequest, photos: readonly PortalPhoto[]) => {
      setStep(startText);
      const attachments = await uploadPhotos(photos, (current, total) =>
        setStep(`Uploading ${current}/${total}…`),
      );
      setStep('Sending…');
      return postToPortal('request', { ...body, attachments });
    },
    { onDone: onSent, onFailed: alertFailure('Could not send'), ...unanswered },
  );
  const progress = busy ? step || startText : isPicking ? 'Adding photos…' : '';
  return { send: run, progress, setPicking };
}
