// Draws the logos and icons of all editions and the notification sound into assets/.
// The drawings are the source; the files are committed, so that no build needs this.
import { mkdirSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const fonts = path.resolve('node_modules/@expo-google-fonts');
const cache = path.resolve('.cache/fontconfig');
mkdirSync(cache, { recursive: true });
writeFileSync(
  path.join(cache, 'fonts.conf'),
  `<?xml version="1.0"?><!DOCTYPE fontconfig SYSTEM "fonts.dtd"><fontconfig><dir>${fonts}</dir><cachedir>${cache}</cachedir></fontconfig>`,
);
process.env.FONTCONFIG_FILE = path.join(cache, 'fonts.conf');
const { default: sharp } = await import('sharp');

const gold = `<linearGradient id="gold" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="100" y2="100">
  <stop offset="0" stop-color="#F2DCA2"/><stop offset=".5" stop-color="#D3A850"/>
  <stop offset="1" stop-color="#A87A2C"/></linearGradient>
  <linearGradient id="word" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#CFA24A"/>
  <stop offset="1" stop-color="#9A6E24"/></linearGradient>`;

/** Each emblem is drawn in a field of 100 by 100. */
const emblems = {
  // A brilliant seen from the side, whose lower facets are a V.
  velmora: `<g fill="none" stroke="url(#gold)" stroke-width="3.4" stroke-linejoin="round" stroke-linecap="round">
    <path d="M24 30h52l13 17-39 41L11 47z"/><path d="M11 47h78M24 30l10 17 16 41 16-41 10-17M34 47l16-17 16 17"/></g>`,
  // An emerald cut from above, open at one corner: a Q.
  quenza: `<g fill="none" stroke="url(#gold)" stroke-width="3.6" stroke-linejoin="round" stroke-linecap="round">
    <path d="M34 12h32l20 20v36L66 88H34L14 68V32z"/><path d="M40 27h20l11 11v24L60 73H40L29 62V38z"/><path d="M60 62l27 27"/></g>`,
  // Two pear drops that mirror each other across a bar: an H.
  halcyra: `<g fill="none" stroke="url(#gold)" stroke-width="3.4" stroke-linejoin="round" stroke-linecap="round">
    <path d="M30 10c12 18 16 28 16 40S40 90 30 90 14 62 14 50s4-22 16-40zM70 10C58 28 54 38 54 50s6 40 16 40 16-28 16-40-4-22-16-40z"/><path d="M14 50h72"/></g>`,
  default: `<g fill="none" stroke="url(#gold)" stroke-width="3.4" stroke-linejoin="round" stroke-linecap="round">
    <circle cx="50" cy="62" r="27"/><path d="M38 14h24l9 11-21 19-21-19zM29 25h42M44 25l6 19 6-19"/></g>`,
};
const words = {
  velmora: ['VELMORA', 'Cormorant Garamond'],
  quenza: ['QUENZA', 'Cormorant Garamond'],
};

const icon = (
  id,
) => `<svg xmlns="http://www.w3.org/2000/svg" width="1024" height="1024" viewBox="0 0 100 100">
  <defs>${gold}</defs>
  <rect width="100" height="100" fill="#0B1F1A"/>
  <g transform="translate(22 22) scale(.56)">${emblems[id]}</g></svg>`;

/** The emblem stands above the word, because the app shows a logo in nearly square boxes. */
const logo = (id) => {
  const [word, font] = words[id];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="660" height="510" viewBox="0 0 220 170">
  <defs>${gold}</defs><g transform="translate(45 -8) scale(1.3)">${emblems[id]}</g>
  <text x="111" y="153" text-anchor="middle" font-family="${font}" font-weight="700" font-size="41" letter-spacing="2" fill="url(#word)">${word}</text></svg>`;
};

/** Android draws a notification's small image in one colour: only what is covered counts. */
const notice = (
  id,
) => `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="4 4 92 92">
  ${emblems[id].replace('url(#gold)', '#FFFFFF').replace(/stroke-width="[^"]+"/, 'stroke-width="6"')}</svg>`;

const save = (svg, file) =>
  sharp(Buffer.from(svg)).png({ compressionLevel: 9, palette: true, quality: 92 }).toFile(file);

for (const id of Object.keys(emblems)) {
  const folder = `assets/brand/${id}`;
  mkdirSync(folder, { recursive: true });
  await save(icon(id), `${folder}/icon.png`);
  await save(notice(id), `${folder}/notice.png`);
  if (words[id]) await save(logo(id), `${folder}/logo.png`);
}

await save(mark(), 'assets/logo.png');
await sharp(Buffer.from(hero()))
  .jpeg({ quality: 78, mozjpeg: true })
  .toFile('assets/login-hero.jpg');
writeFileSync('assets/notification.wav', bell());

/** For editions without a logo of their own. */
function mark() {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="400" viewBox="0 0 100 100">
    <defs>${gold}</defs>${emblems.default}</svg>`;
}

/** The background of the sign-in screens: a great brilliant from above, half in the dark, and lights. */
function hero() {
  const random = numbers(7);
  const around = (count, radius, turn = 0) =>
    Array.from({ length: count }, (_, i) => {
      const angle = ((i + turn) / count) * 2 * Math.PI;
      return [540 + radius * Math.cos(angle), 760 + radius * Math.sin(angle)];
    });
  const [table, stars, mains, girdle] = [
    around(8, 250),
    around(8, 365, 0.5),
    around(8, 500),
    around(16, 640, 0.5),
  ];
  const at = (ring, i) => ring[(i + ring.length) % ring.length];
  const facets = [];
  const facet = (...corners) => facets.push(corners);
  facet(...table);
  for (let i = 0; i < 8; i++) {
    facet(at(table, i), at(stars, i), at(table, i + 1));
    facet(at(table, i), at(stars, i - 1), at(mains, i), at(stars, i));
    facet(at(mains, i), at(stars, i), at(girdle, 2 * i));
    facet(at(mains, i + 1), at(stars, i), at(girdle, 2 * i + 1));
    facet(at(stars, i), at(girdle, 2 * i), at(girdle, 2 * i + 1));
    facet(at(mains, i), at(girdle, 2 * i - 1), at(girdle, 2 * i));
  }
  const drawn = facets.map((corners) => {
    const light = 0.05 + 0.3 * random() ** 2;
    const points = corners.map((point) => point.map((value) => value.toFixed(1)).join()).join(' ');
    return `<polygon points="${points}" fill="#EAD7A4" fill-opacity="${light.toFixed(2)}" stroke="#F3E3B8" stroke-opacity=".35" stroke-width="1.6"/>`;
  });
  const lights = Array.from({ length: 46 }, () => {
    const radius = 8 + 60 * random() ** 3;
    return `<circle cx="${1080 * random()}" cy="${1920 * random()}" r="${radius}" fill="#E9C677" fill-opacity="${0.05 + 0.16 * random()}"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="1080" height="1920"><defs>
    <radialGradient id="room" cx=".5" cy=".38" r=".8"><stop offset="0" stop-color="#1F5546"/>
    <stop offset=".55" stop-color="#0F3028"/><stop offset="1" stop-color="#071511"/></radialGradient>
    <linearGradient id="shade" x1="0" y1="0" x2=".4" y2="1"><stop offset=".3" stop-color="#071511" stop-opacity="0"/>
    <stop offset=".8" stop-color="#071511" stop-opacity=".92"/></linearGradient>
    <filter id="soft"><feGaussianBlur stdDeviation="7"/></filter></defs>
    <rect width="1080" height="1920" fill="url(#room)"/><g filter="url(#soft)">${lights.join('')}</g>
    <g transform="rotate(11 540 760)">${drawn.join('')}</g><rect width="1080" height="1920" fill="url(#shade)"/></svg>`;
}

/** The same row of numbers at every run, so that the image stays the same. */
function numbers(seed) {
  let state = seed;
  return () => (state = (state * 48271) % 2147483647) / 2147483647;
}

/** Two soft bell notes, a third apart, as 16-bit mono. */
function bell() {
  const rate = 22050;
  const notes = [
    { at: 0, pitch: 987.8 },
    { at: 0.13, pitch: 1244.5 },
  ];
  const samples = new Int16Array(Math.round(rate * 0.9));
  for (let i = 0; i < samples.length; i++) {
    const time = i / rate;
    const level = notes.reduce((sum, { at, pitch }) => {
      const age = time - at;
      if (age < 0) return sum;
      const fade = Math.min(1, age * 200) * Math.exp(-age * 6.5);
      const tone =
        Math.sin(2 * Math.PI * pitch * age) + 0.3 * Math.sin(4.02 * Math.PI * pitch * age);
      return sum + fade * tone;
    }, 0);
    samples[i] = level * 9000;
  }
  const head = Buffer.alloc(44);
  head.write('RIFF', 0);
  head.writeUInt32LE(36 + samples.byteLength, 4);
  head.write('WAVEfmt ', 8);
  head.writeUInt32LE(16, 16);
  head.writeUInt16LE(1, 20);
  head.writeUInt16LE(1, 22);
  head.writeUInt32LE(rate, 24);
  head.writeUInt32LE(rate * 2, 28);
  head.writeUInt16LE(2, 32);
  head.writeUInt16LE(16, 34);
  head.write('data', 36);
  head.writeUInt32LE(samples.byteLength, 40);
  return Buffer.concat([head, Buffer.from(samples.buffer)]);
}
