import { useEffect, useState } from 'react';

import { useAppearance } from '@/context/app';
import { DEFAULT_APPEARANCE, normalizeAppearance, type AppearancePrefs } from '@/theme/appearance';
import { useActionPress } from '@/ui/buttons/useActionPress';

import type { PickerProps } from '../pickers/types';

const NOT_SAVED =
  'Appearance could not be saved. Free device storage and try again. Your previous saved appearance is preserved.';

/** Without these overrides, a preset shows its own colours. */
export const PRESET_COLOURS = { primary: null, hrmAccent: null, hrmGrad: null };

/** The draft is the app's preview itself, so that the two can't disagree. */
export function useAppearanceDraft({ visible, onClose }: PickerProps) {
  const { effectiveThemePrefs, previewAppearance, cancelAppearancePreview, applyAppearance } =
    useAppearance();
  const draft = normalizeAppearance(effectiveThemePrefs);
  const [error, setError] = useState('');
  if (!visible && error) setError('');

  // No preview outlives the dialog, and each opening starts from the saved preferences.
  useEffect(() => {
    cancelAppearancePreview();
    return cancelAppearancePreview;
  }, [visible, cancelAppearancePreview]);

  const { press: apply, busy: saving } = useActionPress(() => {
    setError('');
    return applyAppearance(draft).then(onClose, () => setError(NOT_SAVED));
  });

  return {
    draft,
    error,
    saving,
    apply,
    change(partial: Partial<AppearancePrefs>) {
      previewAppearance({ ...draft, ...partial });
      setError('');
    },
    reset: () => previewAppearance({ ...DEFAULT_APPEARANCE, ...PRESET_COLOURS, accent: null }),
    dismiss() {
      if (saving) return;
      cancelAppearancePreview();
      onClose();
    },
  };
}
