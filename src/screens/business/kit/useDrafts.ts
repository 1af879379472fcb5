import { useState } from 'react';

import type { Id } from '@/net/reading';

/**
 * The text being typed in each row of a list. Call it in the screen, because the rows unmount when a
 * reload fails.
 */
export function useDrafts() {
  const [texts, setTexts] = useState<ReadonlyMap<Id, string>>(new Map());
  return {
    hasAny: texts.size > 0,
    clear: () => setTexts(new Map()),
    of: (id: Id) => ({
      value: texts.get(id) ?? '',
      onChangeText: (text: string) => setTexts((held) => new Map(held).set(id, text)),
      /** Removes the sent text and keeps what was typed after it. */
      clear: (sent: string) =>
        setTexts((held) => new Map(held).set(id, withoutSent(held.get(id) ?? '', sent))),
    }),
  };
}

function withoutSent(text: string, sent: string): string {
  const typed = text.trimStart();
  return typed.startsWith(sent) ? typed.slice(sent.length).trimStart() : text;
}

export type Drafts = ReturnType<typeof useDrafts>;
export type Draft = ReturnType<Drafts['of']>;
