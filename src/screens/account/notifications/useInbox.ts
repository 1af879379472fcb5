import { useEffect, useRef, useState } from 'react';

import { mediaUrl } from '@/config/media';
import { api } from '@/net/storefront';
import { useLoad } from '@/ui/data/useLoad';
import { useWrite } from '@/ui/data/useWrite';
import { playAudio } from '@/ui/media/playback';
import { useIsFocused } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';

import { markRead, readInbox, type MarkTarget, type NotificationItem } from './inbox';
import { succeedOr } from '../kit/succeeded';

const NOT_UPDATED = 'Could not update notifications. Please try again.';

export function useInbox(isAuthed: boolean) {
  const switchTab = useTabSwitch();
  const inbox = useLoad(api.notifications, [], readInbox, { enabled: isAuthed });
  const [message, setMessage] = useState('');
  const mark = useWrite(
    async (target: MarkTarget) => {
      setMessage('');
      await succeedOr(NOT_UPDATED, api.markNotificationRead(target));
      inbox.setData((current) => markRead(current, target));
    },
    { onFailed: setMessage },
  );

  // A late response must not pull the user away from another screen.
  const focused = useIsFocused();
  const isOnTop = useRef(false);
  useEffect(() => {
    isOnTop.current = focused;
    return () => void (isOnTop.current = false);
  }, [focused]);

  function play({ voiceUrl }: NotificationItem) {
    playAudio(mediaUrl(voiceUrl)).catch(() => setMessage('Could not play this voice message.'));
  }

  async function open(item: NotificationItem) {
    if (item.voiceUrl) return play(item);
    if (item.isAnnouncement || mark.busy) return;
    const isRead = item.isRead || item.id === null || (await mark.run({ id: item.id }));
    if (isRead && isOnTop.current) switchTab('orders');
  }

  return { inbox, message, busy: mark.busy, open, play, markAll: () => mark.run({ all: 1 }) };
}
