const ALPHA_FLAG = 0x10;

/** Whether an image file may have transparent parts, by its first 30 bytes. */
export function canBeTransparent(file: Uint8Array): boolean {
  const text = (start: number, end: number) => String.fromCharCode(...file.subarray(start, end));
  const hasFlag = (index: number) => ((file[index] ?? 0) & ALPHA_FLAG) !== 0;
  if (text(0, 3) === 'GIF') return true;
  // Colour types 0 and 2 are plain grey and RGB; the others have a palette or an alpha channel.
  if (text(1, 4) === 'PNG') return (file[25] ?? 0) > 2;
  if (text(8, 12) !== 'WEBP') return false;
  const kind = text(12, 16);
  return (kind === 'VP8X' && hasFlag(20)) || (kind === 'VP8L' && hasFlag(24));
}
