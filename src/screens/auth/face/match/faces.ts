/** Decides whether two photos show the same person, from what the page has measured. */
import { asList, asNumber, asRecord } from '@/net/reading';

interface Face {
  /** How far the photo was turned to find it; a face on its side is described badly. */
  quarters: number;
  /** How sure the detector is. */
  score: number;
  /** The part of the photo that it fills. */
  size: number;
  descriptor: number[];
}

/** The model's customary 0.6 lets strangers in, and 0.5 still a few who look alike. */
const MAX_DISTANCE = 0.4;
const DESCRIPTOR_LENGTH = 128;

export const readFaces = (photo: unknown): Face[] =>
  asList(photo, (value) => {
    const { quarters, score, size, descriptor } = asRecord(value);
    const numbers = asList(descriptor, (entry) => asNumber(entry, null));
    if (numbers.length !== DESCRIPTOR_LENGTH) return null;
    const measures = { quarters: asNumber(quarters), score: asNumber(score), size: asNumber(size) };
    return { ...measures, descriptor: numbers };
  });

const first = (faces: readonly Face[], by: 'score' | 'size') =>
  [...faces].sort((a, b) => b[by] - a[by])[0];

/** The largest face: whoever holds the phone, not a bystander, however clearly that one shows. */
function mainFace(faces: readonly Face[]): Face | undefined {
  const largest = [0, 1, 3].flatMap(
    (turn) =>
      first(
        faces.filter(({ quarters }) => quarters === turn),
        'size',
      ) ?? [],
  );
  return first(largest, 'score');
}

export function showSamePerson(photos: readonly (readonly Face[])[]): boolean {
  const [one, other] = photos.map(mainFace);
  if (!one || !other) return false;
  const distance = Math.hypot(...one.descriptor.map((value, i) => value - other.descriptor[i]!));
  return distance < MAX_DISTANCE;
}
