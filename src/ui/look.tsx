/** What every text and view needs to know of the look and the language: one context, read once a block. */
import { createContext, use, useEffect, useState, type ReactNode } from 'react';

import { getLang, onLanguageChange } from '@/i18n/languages';
import { useTheme } from '@/theme/current';

export interface Look {
  /** The person's own text size: 1 is the size as designed. */
  scale: number;
  /** The face of texts that name none; nothing for the system's own. */
  face: string | null;
  /** Nothing to translate, scale or dress: texts and views go straight to the toolkit. */
  plain: boolean;
}

const PLAIN: Look = { scale: 1, face: null, plain: true };
export const LookContext = createContext<Look>(PLAIN);
export const useLook = () => use(LookContext);

/** Mounted once, below the app's state. A new value redraws every text and view, and nothing else. */
export function LookProvider({ fontScale, children }: { fontScale?: number; children: ReactNode }) {
  const face = useTheme().fontBody;
  const [, arrived] = useState(0);
  useEffect(() => onLanguageChange(() => arrived((count) => count + 1)), []);

  const scale = Number(fontScale) > 0 ? Number(fontScale) : 1;
  const plain = scale === 1 && !face && getLang() === 'en';
  return <LookContext value={{ scale, face, plain }}>{children}</LookContext>;
}
