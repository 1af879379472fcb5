import { useState } from 'react';

import { useAppearance } from '@/context/app';

/** What a bold label takes more than a plain one, so that choosing a tab resizes none. */
const BOLDER = 1.05;
/** Only a name that a firm made up is long enough to be cut, at this size. */
const SMALLEST = 9;
export const LABEL_SIZE = 11;

export interface LabelFit {
  scale: number;
  /** The most that a label may take before it is scaled. */
  most: number;
  measured: (label: string, width: number, bold: boolean) => void;
}

/** Labels side by side share one size: the person's own, or the largest at which the longest fits. */
export function useLabelFit(labels: readonly string[], room: number): LabelFit {
  const { fontScale } = useAppearance();
  const [widths, setWidths] = useState<Readonly<Record<string, number>>>({});
  const widest = Math.max(1, ...labels.map((label) => widths[label] ?? 1));
  return {
    scale: Math.min(1, Math.floor((room / widest) * 100) / 100),
    most: (room * LABEL_SIZE * fontScale) / SMALLEST,
    measured(label, width, bold) {
      const whole = bold ? width : width * BOLDER;
      setWidths((known) => (known[label] === whole ? known : { ...known, [label]: whole }));
    },
  };
}
