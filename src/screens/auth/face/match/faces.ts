/** Decides whether two photos show the same person, from the measurements of `matchPage`. */
import { asList, asNumber, asRecord } from '@/net/reading';

interface Face {
  /** Quarter turns of the photo at detection. The descriptor of a rotated face is unreliable. */
  quarters: number;
  /** The detector's confidence. */
  score: number;
  /** The fraction of the photo's area that the face fills. */
  size: number;
  descriptor: number[];
}

/** The model's usual 0.6 accepts strangers, and 0.5 still accepts some lookalikes. */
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

/** The user's face: the largest at each rotation (bystanders are smaller), then the best score. */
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
