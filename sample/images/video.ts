/** A number with its own length in front, as this format writes sizes. */
function size(value: number) {
  // Eight bytes are used even for small sizes: the leading byte 0x01 marks the width and the other
  // seven hold the value, so 5 becomes 01 00 00 00 00 00 00 05. The fixed width lets `webm`
  // measure an element before its final values are known.
  const bytes = Buffer.alloc(8);
  bytes.writeBigUInt64BE(BigInt(value) | (1n << 56n));
  return bytes;
}
function element(id: number, ...content: (Buffer | number | string)[]): Buffer {
  // Strings become UTF-8 and numbers four big-endian bytes, whatever their value; buffers go in
  // unchanged, which is how elements are nested.
  const parts = content.map((part) => {
    if (typeof part === 'string') return Buffer.from(part);
    if (typeof part !== 'number') return part;
    const bytes = Buffer.alloc(4);
    bytes.writeUInt32BE(part);
    return bytes;
  });
  const data = Buffer.concat(parts);
  // The id already contains its own length marker, so it is written as it stands. It needs an even
  // number of hex digits, as in 0x4286, or the conversion would drop the last one.
  const name = Buffer.from(id.toString(16), 'hex');
  return Buffer.concat([name, size(data.length), data]);
}

/** Extracts the VP8 frame that a lossy WebP image contains. */
function frameOf(image: Buffer) {
  // The space belongs to the tag: lossless images have `VP8L` instead and end in the error below.
  const at = image.indexOf('VP8 ');
  if (at < 0) throw new Error('This image can’t be a frame of a video.');
  const length = image.readUInt32LE(at + 4);
  return image.subarray(at + 8, at + 8 + length);
}

interface VideoFormat {
  width: number;
  height: number;
  perSecond: number;
}

/** Combines WebP images into a WebM video. */
export function webm(images: Buffer[], { width, height, perSecond }: VideoFormat): Buffer {
  // Rounds the total time rather than adding up rounded steps, so errors don't accumulate: at 30
  // per second the frames start at 0, 33, 67 and 100 ms.
  const at = (frame: number) => Math.round((frame * 1000) / perSecond);
  const head = element(
    0x1a45dfa3,
    element(0x4286, 1),
    element(0x42f7, 1),
    element(0x42f2, 4),
    element(0x42f3, 8),
    element(0x4282, 'webm'),
    element(0x4287, 4),
    element(0x4285, 2),
  );
  // A buffer, because `element` would write a plain number as a four-byte integer, and this field
  // is a float.
  const duration = Buffer.alloc(8);
  duration.writeDoubleBE(at(images.length));
  const info = element(
    0x1549a966,
    element(0x2ad7b1, 1_000_000),
    element(0x4489, duration),
    element(0x4d80, 'sample shop'),
    element(0x5741, 'sample shop'),
  );
  const tracks = element(
    0x1654ae6b,
    element(
      0xae,
      element(0xd7, 1),
      element(0x73c5, 1),
      element(0x83, 1),
      element(0x86, 'V_VP8'),
      element(0xe0, element(0xb0, width), element(0xba, height)),
    ),
  );
  // Every frame is a key frame, so one cue point is enough for seeking.
  const cues = (place: number) =>
    element(
      0x1c53bb6b,
      element(0xbb, element(0xb3, 0), element(0xb7, element(0xf7, 1), element(0xf1, place))),
    );
  const blocks = images.map((image, frame) => {
    const header = Buffer.from([0x81, 0, 0, 0x80]);
    // The start is a signed 16-bit number of milliseconds, counted from the cluster's time of 0;
    // beyond 32767 the write throws.
    header.writeInt16BE(at(frame), 1);
    return element(0xa3, header, frameOf(image));
  });
  const cluster = element(0x1f43b675, element(0xe7, 0), ...blocks);
  // The cue needs the distance from the start of the segment's content to the cluster, which
  // includes the cues themselves. Their length doesn't depend on the number inside, so a trial
  // with 0 measures it.
  const before = info.length + tracks.length + cues(0).length;
  return Buffer.concat([head, element(0x18538067, info, tracks, cues(before), cluster)]);
}
