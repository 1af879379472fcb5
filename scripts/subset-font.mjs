// Makes a small TrueType font of some characters of a large one. It keeps plain outlines and
// widths, which is all that a font of glyphs has.

/** @param {Buffer} font @param {number[]} characters their code points */
export function subset(font, characters) {
  const tables = readTables(font);
  // The tables are views into the caller's font, so those that change are copied first.
  const head = Buffer.from(tables.head);
  const glyphAt = glyphReader(tables);
  const find = characterReader(tables.cmap);

  // The character table written below needs its codes in rising order, without duplicates.
  const chars = [...new Set(characters)].sort((one, other) => one - other);
  // The first glyph is the box that stands for a missing one.
  const kept = [0];
  // A glyph's position in `kept` is its new number. Glyph 0 stays 0, so a character that the font
  // lacks still shows the box.
  const place = (glyph) => {
    if (!kept.includes(glyph)) kept.push(glyph);
    return kept.indexOf(glyph);
  };
  const coded = chars.map((code) => [code, place(find(code))]);

  const outlines = [];
  const offsets = [0];
  // A glyph made of others brings them along, at the list's end.
  for (let at = 0; at < kept.length; at++) {
    const outline = padded(withParts(glyphAt(kept[at]), place));
    outlines.push(outline);
    // There is one offset more than there are glyphs: the last marks where the last outline ends.
    offsets.push(offsets[at] + outline.length);
  }

  const widths = kept.map((glyph) => widthOf(tables, glyph));
  const hhea = Buffer.from(tables.hhea);
  // Each kept glyph gets a width of its own, so this count equals the number of glyphs.
  hhea.writeUInt16BE(kept.length, 34);
  const maxp = Buffer.from(tables.maxp);
  maxp.writeUInt16BE(kept.length, 4);
  head.writeInt16BE(1, 50); // long offsets
  head.writeUInt32BE(0, 8); // the sum is worked out over the whole file
  return writeFont({
    'OS/2': tables['OS/2'],
    cmap: characterTable(coded),
    glyf: Buffer.concat(outlines),
    head,
    hhea,
    hmtx: Buffer.concat(widths),
    loca: Buffer.from(Uint32Array.from(offsets).buffer).swap32(),
    maxp,
    name: tables.name,
    post: Buffer.concat([Buffer.from([0, 3, 0, 0]), tables.post.subarray(4, 32)]), // no names
  });
}

/**
 * The directory follows 12 bytes of header, with 16 bytes for each table: name, sum, start and
 * length. The results share the font's memory, which `writeFont` relies on.
 */
function readTables(font) {
  const tables = {};
  for (let i = 0; i < font.readUInt16BE(4); i++) {
    const at = 12 + 16 * i;
    const start = font.readUInt32BE(at + 8);
    const name = font.toString('latin1', at, at + 4);
    tables[name] = font.subarray(start, start + font.readUInt32BE(at + 12));
  }
  return tables;
}

/**
 * Short offsets are stored halved. A glyph ends where the next one starts; equal offsets mean an
 * empty outline, as for a space.
 */
function glyphReader({ head, loca, glyf }) {
  const long = head.readInt16BE(50) === 1;
  const offset = (glyph) =>
    long ? loca.readUInt32BE(4 * glyph) : 2 * loca.readUInt16BE(2 * glyph);
  return (glyph) => glyf.subarray(offset(glyph), offset(glyph + 1));
}

/**
 * Glyphs from `full` on share the last width and store only a bearing. With `full` 3, glyph 5
 * takes its width from byte 8 and its bearing from byte 16.
 */
function widthOf({ hhea, hmtx }, glyph) {
  const full = hhea.readUInt16BE(34);
  const width = hmtx.subarray(4 * Math.min(glyph, full - 1)).subarray(0, 2);
  const bearing = glyph < full ? 4 * glyph + 2 : 4 * full + 2 * (glyph - full);
  return Buffer.concat([width, hmtx.subarray(bearing, bearing + 2)]);
}

/** Points the parts of a composed glyph to their new places. */
function withParts(outline, place) {
  // A negative contour count marks a composed glyph.
  if (outline.length === 0 || outline.readInt16BE(0) >= 0) return outline;
  const glyph = Buffer.from(outline);
  let at = 10;
  let flags;
  do {
    flags = glyph.readUInt16BE(at);
    glyph.writeUInt16BE(place(glyph.readUInt16BE(at + 2)), at + 2);
    // Skips the flags and glyph number, two offsets as words or bytes, then a scale of one, two or
    // four numbers. Flags 0x23 skip 4 + 4 + 0 bytes, and 0x20 among them says that another part
    // follows.
    at += 4 + (flags & 1 ? 4 : 2) + (flags & 8 ? 2 : flags & 0x40 ? 4 : flags & 0x80 ? 8 : 0);
  } while (flags & 0x20);
  return glyph;
}

/** From a character to its glyph, by the widest of the font's own tables. */
function characterReader(cmap) {
  const found = {};
  for (let i = 0; i < cmap.readUInt16BE(2); i++) {
    const table = cmap.subarray(cmap.readUInt32BE(4 + 8 * i + 4));
    found[table.readUInt16BE(0)] = table;
  }
  return found[12] ? readGroups(found[12]) : readSegments(found[4]);
}

/**
 * Each group holds its first and last character and the first one's glyph: in 65 to 90 from glyph
 * 36, character 67 is glyph 38.
 */
function readGroups(table) {
  const groups = Array.from({ length: table.readUInt32BE(12) }, (_, i) =>
    [0, 4, 8].map((part) => table.readUInt32BE(16 + 12 * i + part)),
  );
  return (code) => {
    const group = groups.find(([first, last]) => code >= first && code <= last);
    return group ? group[2] + code - group[0] : 0;
  };
}

/**
 * Four columns of `count` numbers: last codes, first codes, shifts and ranges. Two spare bytes
 * follow the first column.
 */
function readSegments(table) {
  const count = table.readUInt16BE(6) / 2;
  const part = (column, i) => table.readUInt16BE(14 + 2 * (column * count + i) + (column ? 2 : 0));
  return (code) => {
    for (let i = 0; i < count; i++) {
      if (code > part(0, i)) continue;
      if (code < part(1, i)) return 0;
      const [shift, range] = [part(2, i), part(3, i)];
      // The sum wraps at 65536, so a large shift acts as a negative one: 65 + 65507 gives 36.
      if (!range) return (code + shift) & 0xffff;
      // The range counts bytes from the place where it is itself stored.
      const glyph = table.readUInt16BE(16 + 2 * (3 * count + i) + range + 2 * (code - part(1, i)));
      return glyph && (glyph + shift) & 0xffff;
    }
    return 0;
  };
}

function characterTable(coded) {
  const groups = coded.map(([code, glyph]) => words(code, code, glyph));
  const body = Buffer.concat(groups);
  const start = Buffer.from([0, 0, 0, 1, 0, 3, 0, 10]); // one table, for all of Unicode
  const header = Buffer.from([0, 12, 0, 0]);
  return Buffer.concat([start, words(12), header, words(16 + body.length, 0, coded.length), body]);
}

function writeFont(tables) {
  const names = Object.keys(tables).sort();
  const power = 2 ** Math.floor(Math.log2(names.length));
  const start = Buffer.alloc(12);
  start.writeUInt32BE(0x00010000, 0);
  // For ten tables these are 10, 128, 3 and 32.
  [names.length, 16 * power, Math.log2(power), 16 * (names.length - power)].forEach((value, i) =>
    start.writeUInt16BE(value, 4 + 2 * i),
  );
  let at = 12 + 16 * names.length;
  const directory = names.map((name) => {
    const { length } = tables[name];
    const entry = [Buffer.from(name, 'latin1'), words(sum(tables[name]), at, length)];
    at += padded(tables[name]).length;
    return Buffer.concat(entry);
  });
  const font = Buffer.concat([start, ...directory, ...names.map((name) => padded(tables[name]))]);
  // This head is a view into `font`, so the write below lands in the file. Its field must still be
  // 0 while the sum is taken.
  const head = readTables(font).head;
  head.writeUInt32BE((0xb1b0afba - sum(font)) >>> 0, 8);
  return font;
}

const words = (...values) => Buffer.from(Uint32Array.from(values).buffer).swap32();
/**
 * `-length & 3` is what is missing to a multiple of four: 3 for a length of 5.
 */
const padded = (table) => Buffer.concat([table, Buffer.alloc(-table.length & 3)]);

function sum(table) {
  let total = 0;
  const whole = padded(table);
  for (let at = 0; at < whole.length; at += 4) total = (total + whole.readUInt32BE(at)) >>> 0;
  return total;
}
