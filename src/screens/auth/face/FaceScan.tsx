/*
 * Bridges the face state and the lazily loaded scan sheet: `purpose` picks the texts, and captures
 * and closing go straight to `face`.
 */
import { useEffect, useEffectEvent } from 'react';

import { showAlert } from '@/platform/alerts';
import { useLazyModule } from '@/ui/data/useLazyModule';

import type { Face } from './useFace';

const TEXTS = {
  signIn: {
    title: 'Face Login',
    subtitle: 'Look at the camera to sign in',
    cta: 'Scan to Login',
  },
  enrol: {
    title: 'Set up Face Login',
    subtitle: 'Center your face inside the circle to enroll',
    cta: 'Enroll Face',
  },
};

const loadModal = () => import('./FaceScanModal');

interface FaceScanProps {
  purpose: keyof typeof TEXTS;
  face: Face;
  busy: boolean;
}

/** The login screen's scan sheet; the camera's code loads when it first opens. */
export function FaceScan({ purpose, face, busy }: FaceScanProps) {
  const { module, failed } = useLazyModule(loadModal);
  // As an effect event it sees the latest `purpose` and `face` while the effect depends on
  // `failed` alone, so a new `face` object can't repeat the alert.
  const giveUp = useEffectEvent(() => {
    showAlert(TEXTS[purpose].title, 'Unable to connect. Check your connection and try again.');
    face.closeScan();
  });
  useEffect(() => {
    if (failed) giveUp();
  }, [failed]);
  // Covers both loading and failure; in the latter case `giveUp` has the parent close the scan.
  if (!module) return null;
  return (
    <module.FaceScanModal
      visible
      {...TEXTS[purpose]}
      busy={busy}
      onCapture={face.onFaceScan}
      onClose={face.closeScan}
    />
  );
}
