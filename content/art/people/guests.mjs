// Draws everyone: guest1 to guest12 and cook, each a rig (.json), its pictures (.png) and where they lie (.atlas).
//   node guests.mjs [--out DIR]
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { parseArgs } from 'node:util';
import { cook, guests, looks } from './cast.mjs';
import { Drawers } from './drawers.mjs';
import { cookMoves, guestMoves } from './moves.mjs';
import { defs, parts } from './parts.mjs';
import { picture, readPng, writePng } from './png.mjs';
import { bones, slots } from './rig.mjs';

const SHARP = 1.8, ROOM = 280, WIDE = 1024, GAP = 3;    // atlas pixels for one unit, room for one drawing, atlas width, space between regions

const drawers = new Drawers(), work = mkdtempSync(`${tmpdir()}/people-`);
let drawn = 0;

// Renders one drawing and cuts it out along its visible pixels; x and y tell how far its middle is from the bone.
async function cut(kind, name, svg) {
  const file = `${work}/${drawn++}`;
  writeFileSync(`${file}.svg`, `<svg xmlns="http://www.w3.org/2000/svg" width="${ROOM}" height="${ROOM}" viewBox="${-ROOM / 2} ${-ROOM / 2} ${ROOM} ${ROOM}"><defs>${defs}</defs>${svg}</svg>`);
  await drawers.draw(file, SHARP);
  const { w, data } = readPng(readFileSync(`${file}.png`));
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
    if (!regions.has(key)) regions.set(key, { name: `${part.kind === part.name ? '' : part.kind + '_'}${part.name}${part.look ? `_${part.look + 1}` : ''}`, image: part.image });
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
  const drawings = looks(person).flatMap((dressed, look) => Object.entries(parts(dressed))
    .flatMap(([kind, set]) => Object.entries(set).map(async ([name, svg]) => ({ ...await cut(kind, name, svg), look }))));
  const cuts = await Promise.all(drawings), { atlas, list } = pack(cuts);
  const dressed = looks(person).map((_, look) => [`skin${look + 1}`, skin(cuts.filter(part => part.look === look))]);
  const skins = Object.fromEntries([['default', dressed[0][1]], ...dressed]);
  const write = (ending, data) => writeFileSync(`${out}/${file}.${ending}`, data);
  write('png', writePng(atlas));
  write('atlas', text(list.map(r => ({ name: r.name, x: r.x, y: r.y, w: r.image.w, h: r.image.h })), 1) + '\n');
  write('json', `{"name":"${person.name}",\n"bones":${text(grown(person.size), 1)},\n"slots":${text(slots, 1)},\n"skins":${text(skins, 2)},\n"animations":${text(jumps(moves, person.size), 3)}}\n`);
  return list.length;
}
let regions = 0;
try {
  for (const [i, guest] of guests.entries()) regions += await draw(guest, `guest${i + 1}`, guestMoves);
  regions += await draw(cook, 'cook', cookMoves);
} finally {
  drawers.close();
  rmSync(work, { recursive: true, maxRetries: 5 });
}
console.log(`${guests.length + 1} people, ${regions} regions`);
