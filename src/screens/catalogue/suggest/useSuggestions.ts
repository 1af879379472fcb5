/*
 * Turns typed text into a debounced request and stores each answer together with the request it
 * belongs to. The text becomes a term and the term a request object; once that object has stayed
 * the same for the debounce time, the effect calls the fetcher.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { useDebouncedValue } from '@/ui/data/useDebouncedValue';

import { normalizeSuggestions, type SuggestionSet } from './suggestions';

export type Fetcher = (term: string) => Promise<unknown>;

const DEBOUNCE_MS = 200;

interface Result {
  request: object;
  set: SuggestionSet | null;
}

/** The server's suggestions for the current text, requested once typing pauses. */
export function useSuggestions(text: string, hidden: boolean, fetcher: Fetcher) {
  const trimmed = text.trim();
  // After trimming, "r" gives null and sends nothing, while "ri" is a term.
  const term = hidden || trimmed.length < 2 ? null : trimmed;
  // Compared by identity, so that retyping an earlier term is debounced and requested again.
  const request = useMemo(() => ({ term }), [term]);
  const isSettled = useDebouncedValue(request, DEBOUNCE_MS) === request;
  const [result, setResult] = useState<Result | null>(null);

  const fetchSuggestions = useEffectEvent((query: string) => fetcher(query).catch(() => null));
  useEffect(() => {
    if (request.term === null || !isSettled) return;
    let cancelled = false;
    void fetchSuggestions(request.term).then((response) => {
      if (!cancelled) setResult({ request, set: normalizeSuggestions(response) });
    });
    return () => {
      cancelled = true;
    };
  }, [request, isSettled]);

  // An answer to an earlier term stops counting in the very render in which the term changes.
  const current = result?.request === request ? result : null;
  return { term, loading: term !== null && !current, set: current?.set ?? null };
}
