import { useState } from 'react';

import { useTextScale } from '@/ui/displayPrefs';

/** Every label is measured as if bold, so that selecting a tab doesn't change the scale. */
const BOLD_WIDTH_RATIO = 1.05;
/** Below this size a label is truncated instead; only custom labels get that long. */
const MIN_LABEL_SIZE = 9;
export const LABEL_SIZE = 11;

export interface LabelFit {
  scale: number;
  /** A label's maximum width before scaling. */
  maxWidth: number;
  onMeasure: (label: string, width: number, bold: boolean) => void;
}

/** One scale for all labels: the user's text size, reduced until the longest fits. */
export function useLabelFit(labels: readonly string[], slotWidth: number): LabelFit {
  const textScale = useTextScale();
  const [widths, setWidths] = useState<Readonly<Record<string, number>>>({});
  const widest = Math.max(1, ...labels.map((label) => widths[label] ?? 1));
  return {
    scale: Math.min(1, Math.floor((slotWidth / widest) * 100) / 100),
    maxWidth: (slotWidth * LABEL_SIZE * textScale) / MIN_LABEL_SIZE,
    onMeasure(label, width, bold) {
      const boldWidth = bold ? width : width * BOLD_WIDTH_RATIO;
      setWidths((previous) =>
        previous[label] === boldWidth ? previous : { ...previous, [label]: boldWidth },
      );
    },
  };
}
