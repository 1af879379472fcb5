import { useEffect, useRef, useState } from 'react';

import { normalizeSuggestions, type SuggestionSet } from './suggestions';

export type Fetcher = (term: string) => Promise<unknown>;

const PAUSE = 200;

interface Asked {
  /** Null: nothing is asked. */
  term: string | null;
  set?: SuggestionSet | null;
}

/** The server's suggestions for the text of the moment, once the typing pauses. */
export function useSuggestions(typed: string, hidden: boolean, fetcher: Fetcher) {
  const trimmed = typed.trim();
  const term = hidden || trimmed.length < 2 ? null : trimmed;
  const [asked, ask] = useState<Asked>({ term });
  // Answers belong to one text: the next one starts without any.
  const current = asked.term === term ? asked : { term };
  if (current !== asked) ask(current);

  const latest = useRef(fetcher);
  useEffect(() => void (latest.current = fetcher));
  useEffect(() => {
    if (term === null) return;
    let isWanted = true;
    const timer = setTimeout(async () => {
      const answer = await latest.current(term).catch(() => null);
      if (isWanted) ask({ term, set: normalizeSuggestions(answer) });
    }, PAUSE);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [term]);

  return { term, loading: term !== null && current.set === undefined, set: current.set ?? null };
}
