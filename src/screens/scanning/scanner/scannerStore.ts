/** The tag scanner's state: turns a live read, a picture or a typed code into a piece. */
import { errorText } from '@/lib/errors';
import { createStore } from '@/lib/store';
import { readBarcodes } from '@/platform/barcodes';
import type { Barcode, Size } from '@/platform/barcodeTypes';
import { deleteFile } from '@/platform/files';
import { pickImage } from '@/platform/imagePicker';
import type { ImageFile } from '@/platform/mediaTypes';
import { ocrAvailable } from '@/platform/textRecognition';
import { vibrate } from '@/platform/vibrate';
import { Failure, toFailure } from '@/ui/data/unwrap';
import type { CameraHandle } from '@/ui/media/cameraProps';

import {
  createFrameVotes,
  digitCount,
  frameIn,
  leastDigits,
  rejectionOf,
  TAG_BARCODE_TYPES,
} from './liveReads';
import { confirmationText, ocrVerdict } from './texts';
import type { ScanCard, ScannerState, ScanOptions } from './types';
import { readTagText, type PrintedTag } from '../tagText/readTagText';

const REPEAT_GUARD_MS = 1500;
/**
 * Applies when the profile sets no `cooldownMs`.
 */
const COOLDOWN_MS = 4000;
const FLASH_MS = 2800;
const PHOTO_HINT_MS = 2600;
const LOG_LENGTH = 30;

/**
 * Leaves out `flash` and `log`, so patching this in keeps the last confirmation message and the
 * log on screen.
 */
const SCANNING = {
  phase: 'scan',
  code: '',
  type: '',
  found: null,
  error: '',
  tag: null,
  typed: null,
  isCapturing: false,
  isReadingTag: false,
  showsPhotoHint: false,
} as const;

interface Setup<Card extends ScanCard> extends ScanOptions<Card> {
  /** The size of the camera view. */
  view: Size;
  /**
   * Read at the moment of use, since the handle can be null while no camera is mounted.
   */
  camera?: { readonly current: CameraHandle | null };
}

type LastRead = { value: string; at: number } | null;
/**
 * The limit itself is no longer recent: with 4000 ms, a read 3999 ms later is ignored and one at
 * 4000 ms passes.
 */
const isRecent = (last: LastRead, value: string, ms: number) =>
  last?.value === value && Date.now() - last.at < ms;

/**
 * Live reads, pictures, typed codes and retries all end in `accept`, which looks the code up and
 * moves `phase` on. `setup` is replaced by `configure`, so functions read it when they run instead
 * of keeping values from creation.
 */
export function createScanner<Card extends ScanCard>(setup: Setup<Card>) {
  const state = createStore<ScannerState<Card>>({ ...SCANNING, flash: '', log: [] });
  const votes = createFrameVotes();
  const timers: Partial<Record<'flash' | 'hint' | 'resume', ReturnType<typeof setTimeout>>> = {};
  let isOpen = false;
  // Set while a picture is read or a code looked up, and blocks new input from every source. Work
  // that outlives its opening leaves it alone; the `reset` in `open` clears it.
  let isBusy = false;
  /** Incremented on closing, so that work started before then doesn't change the state. */
  let opening = 0;
  let lastAccepted: LastRead = null;
  // Survives `reset`, unlike `lastAccepted`; otherwise a tag still in view would be confirmed
  // again at once.
  let lastConfirmed: LastRead = null;

  const profile = () => setup.strict ?? {};

  // One timer per name: a second flash cancels the first one's timer and so gets its full time.
  function schedule(name: keyof typeof timers, ms: number, run: () => void) {
    clearTimeout(timers[name]);
    timers[name] = setTimeout(run, ms);
  }

  function log(value: string, type: string, verdict: string) {
    const entries = state.get().log;
    // Counting on from the newest entry keeps ids unique after old entries drop off the end.
    const id = (entries[0]?.id ?? 0) + 1;
    const entry = {
      id,
      value,
      type: type || 'unknown',
      verdict,
      at: Date.now(),
      len: value.length,
    };
    state.patch({ log: [entry, ...entries].slice(0, LOG_LENGTH) });
  }

  function reset() {
    isBusy = false;
    lastAccepted = null;
    votes.clear();
    // The flash timer runs on, because `confirmed` starts it just before it resets.
    clearTimeout(timers.resume);
    state.patch(SCANNING);
  }

  function showPhotoHint() {
    state.patch({ showsPhotoHint: true });
    schedule('hint', PHOTO_HINT_MS, () => state.patch({ showsPhotoHint: false }));
  }

  function onBarcode(barcode: Barcode) {
    const read = { ...barcode, data: barcode.data.trim() };
    const { data, type } = read;
    if (!isOpen || isBusy || state.get().phase !== 'scan' || !data) return;
    // Comes before the rejection check, so a tag that was just confirmed doesn't fill the log.
    if (isRecent(lastConfirmed, data, profile().cooldownMs ?? COOLDOWN_MS)) return;
    const rejection = rejectionOf(read, profile(), frameIn(setup.view));
    // A rejected read returns before the vote, so it can't become a rival either.
    if (rejection) return log(data, type, rejection);
    if (isRecent(lastAccepted, data, REPEAT_GUARD_MS)) return;
    const { count, needed } = votes.add(read, profile());
    if (count < needed) return log(data, type, `frame ${count}/${needed}`);
    votes.clear();
    lastAccepted = { value: data, at: Date.now() };
    // `accept` sets `isBusy` before its first await, so the next frame is already ignored.
    void accept(data, true, type);
  }

  /** If the printed text can't be read, that is only logged, and the scan goes on. */
  async function photographTag(code: string): Promise<PrintedTag | null> {
    const { view } = setup;
    const camera = setup.camera?.current;
    let tag = null;
    // Holds the reason in case no picture is taken; a picture or an error replaces it.
    let verdict = camera ? 'module not linked — rebuild needed' : 'no camera ref';
    if (camera && ocrAvailable()) {
      try {
        const picture = await camera.takePicture();
        tag = await readTagText(picture, frameIn(view), view);
        void deleteFile(picture.uri);
        verdict = ocrVerdict(tag);
      } catch (error) {
        verdict = `capture failed: ${errorText(error)}`;
      }
    }
    log(code, 'ocr', verdict);
    return tag;
  }

  async function accept(
    code: string,
    fromCamera: boolean,
    type = '',
    tag: PrintedTag | null = null,
  ) {
    // Pictures and typed codes skip `rejectionOf`, so the digit minimum is checked here for them.
    // A typed code has no type and is limited only by the profile's `minDigits`.
    if (digitCount(code) < leastDigits(type, profile())) return showPhotoHint();
    const started = opening;
    // A picture or a retry may bring its tag along, which saves another photo.
    const needsTag = !tag && !!profile().ocr;
    log(code, type, 'accepted');
    isBusy = true;
    state.patch({ ...SCANNING, phase: 'detected', code, type, tag, isReadingTag: needsTag });
    if (fromCamera) vibrate(30);
    if (needsTag) {
      tag = await photographTag(code);
      // After closing, the lookup goes ahead only with `autoConfirm`, where the scan still counts.
      if (started === opening) state.patch({ tag, isReadingTag: false });
      else if (!setup.autoConfirm) return;
    }

    // A rejection becomes a value here, which keeps a failed lookup apart from a miss (null or
    // undefined).
    const result = await setup.resolve(code, tag).catch(toFailure);
    const found = result instanceof Failure ? null : result;
    if (started !== opening) {
      // The scanner was closed meanwhile. A scan that needs no confirmation still counts.
      if (found && setup.autoConfirm) setup.onConfirm(found, code, tag);
      return;
    }
    // Must follow the check above, or an old lookup would unblock input during a newer opening's
    // work.
    isBusy = false;
    if (found && setup.autoConfirm) return confirmed(found, code, tag);
    if (result instanceof Failure) return state.patch({ phase: 'failed', error: result.message });
    state.patch(found ? { phase: 'found', found } : { phase: 'miss' });
    const { autoResumeMs } = profile();
    if (!found && autoResumeMs) schedule('resume', autoResumeMs, reset);
  }

  function confirmed(found: Card, code: string, tag: PrintedTag | null = null) {
    vibrate(40);
    setup.onConfirm(found, code, tag);
    // The state stays as it is until the caller closes the scanner.
    if (!setup.stayOpen) return;
    lastConfirmed = { value: code, at: Date.now() };
    state.patch({ flash: confirmationText(tag, found.code || found.name || code) });
    schedule('flash', FLASH_MS, () => state.patch({ flash: '' }));
    reset();
  }

  /** Pass `view` for a camera picture, so that the text around the frame is read first. */
  async function decode(picture: ImageFile, view?: Size) {
    const { formats = TAG_BARCODE_TYPES, ocr } = profile();
    const [barcode] = await readBarcodes(picture.uri, formats);
    const tag = ocr ? await readTagText(picture, view && frameIn(view), view) : null;
    // Used only without a barcode; an empty result makes `readPicture` show the hint.
    const printed = tag?.itemCode || tag?.matricola || '';
    return barcode
      ? { code: barcode.data.trim(), type: barcode.type, tag }
      : { code: printed, type: 'printed text', tag };
  }

  // Takes a promise already under way, so input is blocked while the camera or picker is still
  // working. No image means the user cancelled and shows nothing; an error counts as a failed read
  // and shows the hint.
  async function readPicture(picture: Promise<ImageFile | null>, view?: Size) {
    const started = opening;
    isBusy = true;
    state.patch({ isCapturing: true });
    let isCancelled = false;
    const read = await picture
      .then((image) => {
        isCancelled = !image;
        // Deletes the image whether or not decoding succeeds.
        return image && decode(image, view).finally(() => deleteFile(image.uri));
      })
      .catch(() => null);
    if (started !== opening) return;
    isBusy = false;
    // A tag that was read is kept even if no code came with it.
    state.patch({ isCapturing: false, ...(read?.tag && { tag: read.tag }) });
    if (read?.code) await accept(read.code, true, read.type, read.tag);
    else if (!isCancelled) showPhotoHint();
  }

  return {
    state,
    configure: (next: Setup<Card>) => void (setup = next),
    /** Returns the function that closes it again. */
    open() {
      isOpen = true;
      reset();
      return () => {
        isOpen = false;
        opening += 1;
        // This also stops the timer that would have emptied `flash`, so that is done by hand
        // below.
        Object.values(timers).forEach((timer) => clearTimeout(timer));
        state.patch({ flash: '' });
      };
    },
    reset,
    onBarcode,
    capture() {
      const camera = setup.camera?.current;
      if (!isBusy && camera) void readPicture(camera.takePicture(), setup.view);
    },
    // Passes no view: a picked photo has no on-screen frame to crop to.
    fromPhoto() {
      if (!isBusy) void readPicture(pickImage({ quality: 1 }));
    },
    setTyped: (typed: string | null) => state.patch({ typed }),
    submitTyped() {
      const code = state.get().typed?.trim();
      if (!code || isBusy) return;
      // Emptied but not closed, so a refused code can be typed again; an accepted one closes the
      // bar.
      state.patch({ typed: '' });
      void accept(code, false);
    },
    retry() {
      const { code, type, tag } = state.get();
      if (!isBusy) void accept(code, false, type, tag);
    },
    confirm() {
      const { found, code } = state.get();
      // The card can be tapped again while the modal slides away.
      if (found && isOpen) confirmed(found, code);
    },
  };
}
