/*
 * Runs face sign-in and face enrolment for the login screen as one small state machine. The
 * enrolment record is loaded for the role's namespace, and `scan` says whether a capture is wanted
 * and for which purpose. A capture enters through `onFaceScan`, which either compares it with the
 * enrolled image and signs in, or stores it to complete an enrolment that `afterPasswordLogin` had
 * prepared. Both paths end in `finish`.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useConfig } from '@/context/app';
import type { RouteName } from '@/ui/navigation/routeTypes';

import { faceNamespace, signInEnrolled } from './faceSignIn';
import {
  disableFace,
  enrollFace,
  getEnrolledFace,
  refreshFaceToken,
  type FaceEnrolment,
  type FaceEnrolmentRequest,
} from './faceStore';
import { useFaceMatch } from './match/useFaceMatch';
import type { Namespace } from '../enrolment';
import type { Credentials } from '../login/passwordLogin';
import type { LoginRole } from '../login/roles';
import type { Attempt } from '../login/useAttempt';
import { useFinishSignIn } from '../useFinishSignIn';

const AUTO_SCAN_DELAY_MS = 450;

/** Held between a password sign-in and the capture that completes the enrolment. */
type PendingFaceEnrolment = FaceEnrolmentRequest & { portal: RouteName };
type Scan = { purpose: 'signIn' } | { purpose: 'enrol'; pending: PendingFaceEnrolment };

/** The login screen's face sign-in, and its offer to enrol. */
export function useFace(role: LoginRole, attempt: Attempt) {
  const { feat, erpCcode } = useConfig();
  const finish = useFinishSignIn();
  const { matcher, isSamePerson } = useFaceMatch();
  const ns = faceNamespace(role.key);
  const isEnabled = feat('login', 'face_login');

  // The record is kept with the namespace it was read for, so that one role's record can't be
  // taken for another's.
  const [loaded, setLoaded] = useState<{ ns: Namespace; record: FaceEnrolment | null }>();
  const [faceMode, setFaceMode] = useState(true);
  const [optIn, setOptIn] = useState(false);
  const [scan, setScan] = useState<Scan | null>(null);
  const hasAutoOpened = useRef(false);

  useEffect(() => {
    // Cleared on a change of namespace or on unmount, so that a slow read can't overwrite the
    // newer role's record.
    let isCurrent = true;
    void getEnrolledFace(ns).then((record) => {
      if (!isCurrent) return;
      hasAutoOpened.current = false;
      setLoaded({ ns, record });
      setFaceMode(true);
    });
    return () => void (isCurrent = false);
  }, [ns]);

  // False from the render in which `ns` changes until its record arrives. `showsZone` therefore
  // drops to false between two enrolled roles, which lets the effect below run again for the
  // second.
  const isLoaded = loaded?.ns === ns;
  const record = isEnabled && isLoaded ? loaded.record : null;
  const showsZone = record !== null && faceMode;

  const openScan = () => {
    if (attempt.busy) return;
    attempt.setMessage('');
    setScan({ purpose: 'signIn' });
  };

  // Reads the latest `scan` and `attempt` when the timer fires, without making them dependencies
  // that would restart it. A scan that is already open is left alone.
  const autoOpen = useEffectEvent(() => scan || openScan());
  useEffect(() => {
    if (!showsZone || hasAutoOpened.current) return;
    // Set before the timer starts, so the scan opens by itself at most once per loaded record,
    // even if the zone is hidden within the delay.
    hasAutoOpened.current = true;
    const timer = setTimeout(() => autoOpen(), AUTO_SCAN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [showsZone]);

  const signIn = async (capture: string) => {
    // A mismatch stays in face mode, so the user can scan again. Only a refused sign-in, further
    // down, turns it off.
    if (!record || !(await isSamePerson(capture, record.image))) return 'Face login failed';
    const result = await signInEnrolled(record, role.key, erpCcode);
    if (result.ok) return finish(result.portal ?? role.portal);
    setFaceMode(false);
    return result.message;
  };

  const enrol = async ({ portal, ...request }: PendingFaceEnrolment, image: string) => {
    await enrollFace({ ...request, image });
    finish(portal);
  };

  return {
    record,
    showsZone,
    canEnrol: isEnabled && isLoaded && !record,
    optIn,
    setOptIn,
    matcher,
    purpose: scan?.purpose,
    openScan,

    setFaceMode(isOn: boolean) {
      attempt.setMessage('');
      setFaceMode(isOn);
    },

    async remove() {
      await disableFace(ns);
      attempt.setMessage('');
      setLoaded({ ns, record: null });
    },

    onFaceScan(image: string) {
      setScan(null);
      // `scan` is still the value of this render, although `setScan(null)` has already been
      // called, so the purpose can be read here.
      return attempt.run(() =>
        scan?.purpose === 'enrol' ? enrol(scan.pending, image) : signIn(image),
      );
    },

    closeScan() {
      setScan(null);
      // The password was accepted before this scan opened, so giving up the enrolment still
      // completes the sign-in.
      if (scan?.purpose === 'enrol') finish(scan.pending.portal);
    },

    /** Returns true when it opened the enrolment scan, which then leaves the screen. */
    async afterPasswordLogin({ email, password, company }: Credentials, token?: string) {
      if (!token) return false;
      // Comes before the checks, so the stored token is renewed even when no new enrolment is
      // wanted.
      await refreshFaceToken(email, token, ns, password);
      if (!optIn || !isEnabled || record) return false;
      const pending = { email, name: email, token, ns, password, portal: role.portal };
      setScan({
        purpose: 'enrol',
        pending: role.key === 'admin' ? { ...pending, company } : pending,
      });
      return true;
    },
  };
}

export type Face = ReturnType<typeof useFace>;
