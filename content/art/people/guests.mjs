// Draws everyone: guest1 to guest10 and cook, each a rig (.json), its pictures (.png) and where they lie (.atlas).
//   node guests.mjs [--out DIR]
import { execFile } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { cookMoves, guestMoves } from './moves.mjs';
import { defs, parts } from './parts.mjs';
import { picture, readPng, writePng } from './png.mjs';
import { bones, slots } from './rig.mjs';

// Their order gives the numbers in the file names.
const guests = [
  { name: 'bruno', size: 1.02, skin: '#f6bd94', face: 'square', nose: 'big', eye: .92, iris: '#4a7d9c', brow: '#5b3a2e', brows: 'thick',
    bald: 1, hair: ['sides', '#6b4433'], moustache: '#6b4433',
    build: 'stout', top: '#f7f1e6', sleeves: 'short', trim: { waist: '#5a6b8c', braces: '#d2473d', collar: '#ffffff', bow: '#3f6fb0' }, legs: '#5a6b8c', shoes: '#8a4a32' },
  { name: 'mimi', size: .84, skin: '#ffdcc6', face: 'kid', nose: 'small', eye: 1.08, iris: '#3f8f6a', brow: '#c9752d', lashes: 1, freckles: 1,
    hair: ['pigtails', '#f08a3c', '#f2557a'],
    build: 'kid', top: '#f76d7e', sleeves: 'short', trim: { dots: '#ffe1d6', polo: '#ffffff', belt: '#ffffff' }, skirt: ['flared', '#f76d7e', '#ffe1d6'], legs: '#ffffff', shoes: '#c73a52' },
  { name: 'pip', size: .87, skin: '#a86a43', face: 'kid', nose: 'small', eye: 1.05, iris: '#5a3320', brow: '#2d1c1c',
    hair: ['tufts', '#35211f'], hat: ['cap', '#3fae6a', '#f8d24a'],
    build: 'kid', top: '#f8c445', sleeves: 'long', trim: { hem: '#e8a02a', hood: '#f2a92e', pocket: '#f2b236' }, legs: '#4a78c2', shorts: 1, shoes: '#e8503a', laces: '#ffffff' },
  { name: 'wilma', size: .9, skin: '#fbd3bd', face: 'round', nose: 'round', eye: .9, iris: '#5a78a8', brow: '#b9b0c2', old: 1,
    hair: ['bun', '#e4dcec'], glasses: ['round', '#b8487a'],
    build: 'soft', top: '#a982d0', sleeves: 'long', trim: { open: '#fff2df', pearls: '#ffffff' }, skirt: ['long', '#6f4a94', '#c9a8e4'], legs: '#d8a98c', shoes: '#5a3550' },
  { name: 'anselm', size: .98, skin: '#e9a878', face: 'long', nose: 'big', eye: .88, iris: '#5a4632', brow: '#f0ece4', brows: 'thick', old: 1,
    hair: ['sides', '#f0ece4'], moustache: '#f6f2ea', hat: ['flatcap', '#a9835a', '#6f5238'],
    build: 'slim', top: '#7b9a58', sleeves: 'long', trim: { open: '#fbf0d8', buttons: '#e8c070', bow: '#c8503c' }, legs: '#8a6a4c', shoes: '#5a382a' },
  { name: 'cosmo', size: 1.03, skin: '#e8ad7c', face: 'long', nose: 'round', eye: .95, iris: '#3a6a5a', brow: '#2a1e2a',
    hair: ['quiff', '#33263a'],
    build: 'slim', top: '#e8a02e', sleeves: 'long', trim: { argyle: '#b8433a', hem: '#d48a22', roll: '#f0b148' }, legs: '#7a2f4a', shoes: '#3f2a3a' },
  { name: 'zuri', size: 1, skin: '#8f5636', face: 'round', nose: 'round', iris: '#4a2a1a', brow: '#2b1a1c', brows: 'thin', lashes: 1, earrings: '#ffcf4a',
    hair: ['afro', '#43282a'], hat: ['flower', '#ff6f7d', '#ffd65a'],
    build: 'plain', top: '#ffc93c', sleeves: 'none', trim: { polo: '#fff3d0', belt: '#ff8a4a' }, skirt: ['flared', '#ffc93c', '#ff8a4a'], legs: '#8f5636', shoes: '#f06a4a' },
  { name: 'samira', size: .98, skin: '#e2a678', face: 'round', nose: 'small', iris: '#5a3a1e', brow: '#3a2424', lashes: 1,
    hair: ['scarf', '#2fa9a4', '#f4c76a'],
    build: 'plain', top: '#e58a6a', sleeves: 'long', trim: { buttons: '#fff0d8', belt: '#8f4a4a' }, skirt: ['long', '#e58a6a', '#f4c76a'], legs: '#b9614c', shoes: '#7a4038' },
  { name: 'rowan', size: 1.05, skin: '#ffcfae', face: 'square', nose: 'round', eye: .92, iris: '#3f7a9a', brow: '#b3481f', brows: 'thick',
    hair: ['tufts', '#c9551f'], hat: ['beanie', '#3a6a8c', '#f2e6cf'], beard: ['full', '#d9622a'],
    build: 'wide', top: '#c9403a', sleeves: 'long', trim: { checks: '#6f1f33', open: '#f4ead8' }, legs: '#46608c', shoes: '#9a6236', laces: '#f4dfae' },
  { name: 'yuna', size: .98, skin: '#ffdcba', face: 'round', nose: 'small', iris: '#4a2e2a', brow: '#2c2030', brows: 'thin', lashes: 1,
    hair: ['ponytail', '#3a2b44', '#ff6f61'],
    build: 'slim', top: '#5a7fd6', sleeves: 'long', cuff: '#ffffff', trim: { hem: '#ffffff', strap: '#ff6f61', zip: '#ffffff', badge: '#ffd65a' }, legs: '#3a3a5a', shoes: '#f4f0ea', laces: '#ff6f61' },
];
const cook = { name: 'cook', size: 1.02, skin: '#ffd0ac', face: 'round', nose: 'small', iris: '#5a7a35', brow: '#74301a', freckles: 1,
  hair: ['curls', '#a84c26'], hat: ['toque', '#fffaf0', '#ef5f4c'],
  build: 'plain', top: '#fffaf0', sleeves: 'long', trim: { apron: '#ef6a50', pocket: '#f58468', knot: '#ffc23c' }, legs: '#5a5f7a', shoes: '#6a3f34' };

const SHARP = 1.8, ROOM = 280, WIDE = 1024, GAP = 3;    // atlas pixels for one unit, room for one drawing, atlas width, space between regions

// Renders one drawing and cuts it out along its visible pixels; x and y tell how far its middle is from the bone.
async function cut(kind, name, svg) {
  const { w, data } = readPng(await new Promise((done, fail) => execFile('rsvg-convert', ['-z', SHARP], { encoding: 'buffer', maxBuffer: 1e8 }, (e, out) => e ? fail(e) : done(out))
    .stdin.end(`<svg xmlns="http://www.w3.org/2000/svg" width="${ROOM}" height="${ROOM}" viewBox="${-ROOM / 2} ${-ROOM / 2} ${ROOM} ${ROOM}"><defs>${defs}</defs>${svg}</svg>`)));
  let x0 = w, y0 = w, x1 = 0, y1 = 0;
  for (let y = 0; y < w; y++) for (let x = 0; x < w; x++) if (data[(y * w + x) * 4 + 3] > 4) {
    x0 = Math.min(x0, x); x1 = Math.max(x1, x + 1); y0 = Math.min(y0, y); y1 = Math.max(y1, y + 1);
  }
  const image = picture(x1 - x0, y1 - y0);
  for (let y = y0; y < y1; y++) image.data.set(data.subarray((y * w + x0) * 4, (y * w + x1) * 4), (y - y0) * image.w * 4);
  return { kind, name, image, x: (x0 + x1 - w) / 2, y: (w - y0 - y1) / 2 };
}

// Equal pictures share a region. Tall ones are packed first, in rows.
function pack(parts) {
  const regions = new Map();
  for (const part of parts) {
    const key = part.image.w + Buffer.from(part.image.data).toString('latin1');
    if (!regions.has(key)) regions.set(key, { name: `${part.kind === part.name ? '' : part.kind + '_'}${part.name}`, image: part.image });
    part.region = regions.get(key);
  }
  const list = [...regions.values()].sort((a, b) => b.image.h - a.image.h);
  let x = GAP, y = GAP, row = 0;
  for (const r of list) {
    if (x + r.image.w + GAP > WIDE) { x = GAP; y += row + GAP; row = 0; }
    Object.assign(r, { x, y });
    x += r.image.w + GAP;
    row = Math.max(row, r.image.h);
  }
  const atlas = picture(WIDE, y + row + GAP);
  for (const r of list) for (let i = 0; i < r.image.h; i++)
    atlas.data.set(r.image.data.subarray(i * r.image.w * 4, (i + 1) * r.image.w * 4), ((r.y + i) * WIDE + r.x) * 4);

  // Clear pixels beside a picture take its colour, so that smooth scaling draws no dark rim.
  const inked = (d, p) => d[p] | d[p + 1] | d[p + 2];
  for (let pass = 0; pass < 2; pass++) {
    const old = atlas.data.slice();
    for (let p = WIDE * 4; p < old.length - WIDE * 4; p += 4) if (!old[p + 3] && !inked(old, p)) {
      const q = [p - 4, p + 4, p - WIDE * 4, p + WIDE * 4].find(q => inked(old, q));
      if (q) atlas.data.set(old.subarray(q, q + 3), p);
    }
  }
  return { atlas, list };
}

const units = px => Math.round(px / SHARP * 100) / 100;
function skin(parts) {
  const set = {};
  for (const s of slots) for (const p of parts) if (p.kind === s.name.replace(/(_up)?_(l|r|far)$/, ''))
    (set[s.name] ??= {})[p.name] = { region: p.region.name, x: units(p.x), y: units(p.y), rot: 0, w: units(p.image.w), h: units(p.image.h) };
  return set;
}
// The root bone carries the size of the person, so jumps grow with it.
const grown = size => bones.map(b => b.parent ? b : { ...b, sx: size, sy: size });
const jumps = (moves, size) => Object.fromEntries(Object.entries(moves).map(([name, move]) => {
  const { root } = move.bones ?? {};
  if (!root?.move) return [name, move];
  const higher = root.move.map(([frame, at, ...curve]) => [frame, at.map(v => +(v * size).toFixed(2)), ...curve]);
  return [name, { ...move, bones: { ...move.bones, root: { ...root, move: higher } } }];
}));

// JSON with a line for each entry, down to a depth.
const text = (v, depth) => !depth || !v || typeof v !== 'object' || !Object.keys(v).length ? JSON.stringify(v)
  : Array.isArray(v) ? `[\n${v.map(i => text(i, depth - 1)).join(',\n')}\n]` : `{\n${Object.entries(v).map(([k, i]) => `"${k}":${text(i, depth - 1)}`).join(',\n')}\n}`;

const { values: { out } } = parseArgs({ options: { out: { type: 'string', default: 'out' } } });
mkdirSync(out, { recursive: true });
async function draw(person, file, moves) {
  const drawings = Object.entries(parts(person)).flatMap(([kind, set]) => Object.entries(set).map(([name, svg]) => cut(kind, name, svg)));
  const cuts = await Promise.all(drawings), { atlas, list } = pack(cuts);
  const write = (ending, data) => writeFileSync(`${out}/${file}.${ending}`, data);
  write('png', writePng(atlas));
  write('atlas', text(list.map(r => ({ name: r.name, x: r.x, y: r.y, w: r.image.w, h: r.image.h })), 1) + '\n');
  write('json', `{"name":"${person.name}",\n"bones":${text(grown(person.size), 1)},\n"slots":${text(slots, 1)},\n"skins":${text({ default: skin(cuts) }, 2)},\n"animations":${text(jumps(moves, person.size), 3)}}\n`);
  return list.length;
}
let regions = 0;
for (const [i, guest] of guests.entries()) regions += await draw(guest, `guest${i + 1}`, guestMoves);
regions += await draw(cook, 'cook', cookMoves);
console.log(`${guests.length + 1} people, ${regions} regions`);
