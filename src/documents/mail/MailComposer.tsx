import { useEffect, useState, type ComponentType } from 'react';

import { onSession } from '@/context/session/events';
import { showAlert } from '@/platform/alerts';

import { onMailCompose, type MailComposeRequest } from './bus';
import type { ComposerModalProps } from './composer/ComposerModal';

interface OpenComposer {
  request: MailComposeRequest;
  ComposerModal: ComponentType<ComposerModalProps>;
}

const subscribe = (show: (open: OpenComposer) => void) =>
  onMailCompose((request) => {
    import('./composer/ComposerModal').then(
      ({ ComposerModal }) => show({ request, ComposerModal }),
      () => showAlert('E-mail', 'Unable to connect. Check your connection and try again.'),
    );
  });

/** Mounted once above all screens. The composer's code loads with the first `openMailComposer`. */
export function MailComposer() {
  const [open, setOpen] = useState<OpenComposer | null>(null);
  useEffect(() => subscribe(setOpen), []);
  useEffect(() => onSession('end', () => setOpen(null)), []);
  if (!open) return null;
  const { request, ComposerModal } = open;
  // A send that ends late must not close a newer request's composer.
  const close = () => setOpen((current) => (current?.request === request ? null : current));
  return <ComposerModal key={request.id} request={request} onClose={close} />;
}
