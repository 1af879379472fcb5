import { useEffect, useEffectEvent, useState, type ComponentType } from 'react';

import { onSession } from '@/context/session/events';
import { showAlert } from '@/platform/alerts';
import { FocusProvider, useNav, type NavEntry } from '@/ui/navigation/nav';

import { onMailCompose, type MailComposeRequest } from './bus';
import type { ComposerModalProps } from './composer/ComposerModal';

interface OpenComposer {
  request: MailComposeRequest;
  /** The screens that were open when it was requested. */
  below: readonly NavEntry[];
  ComposerModal: ComponentType<ComposerModalProps>;
}

const loadModal = (show: (ComposerModal: ComponentType<ComposerModalProps>) => void) =>
  import('./composer/ComposerModal').then(
    ({ ComposerModal }) => show(ComposerModal),
    () => showAlert('E-mail', 'Unable to connect. Check your connection and try again.'),
  );

/**
 * Mounted once above all screens. The composer's code loads with the first `openMailComposer`.
 * A screen that opens later, such as a notification's, covers the composer until it closes.
 */
export function MailComposer() {
  const nav = useNav();
  const [composers, setComposers] = useState<OpenComposer[]>([]);
  const isCovered = ({ below }: OpenComposer) => {
    const isBelow = ({ key }: NavEntry) => below.some((entry) => entry.key === key);
    // Once the screens below have closed, nothing leads back to it, so it shows.
    return !!nav && !isBelow(nav.current) && nav.stack.some(isBelow);
  };
  // Only the newest shows; the others keep what was typed.
  const shownOf = (all: OpenComposer[]) => all.findLast((each) => !isCovered(each));
  const open = useEffectEvent((request: MailComposeRequest) => {
    const below = nav?.stack ?? [];
    void loadModal((ComposerModal) =>
      setComposers((all) => {
        const replaced = shownOf(all);
        return [...all.filter((each) => each !== replaced), { request, below, ComposerModal }];
      }),
    );
  });
  useEffect(() => onMailCompose((request) => open(request)), []);
  useEffect(() => onSession('end', () => setComposers([])), []);

  const shown = shownOf(composers);
  return composers.map((composer) => {
    const { request, ComposerModal } = composer;
    // A send that ends late must not close a newer request's composer.
    const close = () => setComposers((all) => all.filter((each) => each.request !== request));
    return (
      <FocusProvider key={request.id} focused={composer === shown}>
        <ComposerModal request={request} onClose={close} />
      </FocusProvider>
    );
  });
}
