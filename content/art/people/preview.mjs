// Draws contact sheets to sheets/ from the finished data, as the game will: node preview.mjs [move, or "cast"] [a guest's name] [zoom]
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { guests } from './cast.mjs';
import { picture, readPng, writePng } from './png.mjs';
import { place, pose, times } from './pose.mjs';

// People by their names: rig, picture and regions.
const cast = Object.fromEntries(guests.map((_, i) => `guest${i + 1}`).concat('cook').map(file => {
  const rig = JSON.parse(readFileSync(`out/${file}.json`)), atlas = readPng(readFileSync(`out/${file}.png`));
  const regions = Object.fromEntries(JSON.parse(readFileSync(`out/${file}.atlas`)).map(r => [r.name, { ...r, atlas }]));
  return [rig.name, { rig, regions, skin: rig.skins.default }];
})), names = Object.keys(cast);

// Draws a region; m leads from its unit square around (0,0) to the page.
function sprite(page, { atlas, ...region }, m, [r, g, b, a]) {
  const area = m[0] * m[3] - m[1] * m[2], w = (Math.abs(m[0]) + Math.abs(m[2])) / 2, h = (Math.abs(m[1]) + Math.abs(m[3])) / 2;
  if (Math.abs(area) < 1e-6 || a <= 0) return;
  for (let y = Math.max(0, Math.floor(m[5] - h)); y < Math.min(page.h, m[5] + h + 1); y++)
    for (let x = Math.max(0, Math.floor(m[4] - w)); x < Math.min(page.w, m[4] + w + 1); x++) {
      const dx = x + .5 - m[4], dy = y + .5 - m[5];
      const u = ((m[3] * dx - m[2] * dy) / area + .5) * region.w - .5, v = ((m[0] * dy - m[1] * dx) / area + .5) * region.h - .5;
      if (u < -1 || v < -1 || u > region.w || v > region.h) continue;
      const i = Math.floor(u), j = Math.floor(v), c = [0, 0, 0, 0];
      for (const [p, q] of [[0, 0], [1, 0], [0, 1], [1, 1]]) {
        const at = ((region.y + j + q) * atlas.w + region.x + i + p) * 4, part = (p ? u - i : 1 - u + i) * (q ? v - j : 1 - v + j) * atlas.data[at + 3] / 255;
        for (let k = 0; k < 3; k++) c[k] += atlas.data[at + k] * part;
        c[3] += part;
      }
      const o = (y * page.w + x) * 4;
      [r, g, b].forEach((tint, k) => { page.data[o + k] = page.data[o + k] * (1 - c[3] * a) + c[k] * tint * a; });
    }
}
function person(page, name, move, frame, x, y, zoom) {
  const { rig, regions, skin } = cast[name];
  for (const s of pose(rig, move, frame).slots) {
    const a = skin[s.name]?.[s.attachment];
    if (a) sprite(page, regions[a.region], times(times([zoom, 0, 0, -zoom, x, y], s.matrix), place(a.x, a.y, a.rot, a.w, -a.h)), s.rgba);
  }
}
// How far the parts in sight travel between two frames, at most.
function travel(name, move, from, to) {
  const [a, b] = [from, to].map(f => pose(cast[name].rig, move, f).slots);
  return Math.max(...a.map((s, i) => cast[name].skin[s.name]?.[s.attachment] && b[i].attachment === s.attachment && s.rgba[3] && b[i].rgba[3]
    ? Math.hypot(s.matrix[4] - b[i].matrix[4], s.matrix[5] - b[i].matrix[5]) : 0));
}

const [want, who, zoom = 1] = process.argv.slice(2), W = 200 * zoom, H = 370 * zoom;
function sheet(file, shots, cols) {
  const page = picture(W * cols, H * Math.ceil(shots.length / cols));
  for (let i = 0; i < page.data.length; i += 4) page.data.set([243, 227, 200, 255], i);
  shots.forEach(([name, move, frame], i) => person(page, name, move, frame, (i % cols + .5) * W, (Math.floor(i / cols) + 1) * H - 8 * zoom, +zoom));
  mkdirSync('sheets', { recursive: true });
  writeFileSync(`sheets/${file}.png`, writePng(page));
}
if (!want || want === 'cast') sheet('cast', names.map(name => [name, 'idle', 0]), 6);
for (const [file, { rig }] of [['guests', cast.bruno], ['cook', cast.cook]]) Object.entries(rig.animations).forEach(([move, { frames, loop }], nth) => {
  if (want && want !== move) return;
  const name = file === 'cook' ? 'cook' : who ?? names[(nth + 3) % (names.length - 1)];
  sheet(`${file}_${move}`, Array.from({ length: 16 }, (_, i) => [name, move, Math.round(i * frames / (loop ? 16 : 15))]), 8);
  const steps = Array.from({ length: frames }, (_, f) => travel(name, move, f, f + 1)), fast = Math.max(...steps);
  console.log(`${file} ${move}: ${frames} frames, at most ${fast.toFixed(1)} px a frame (at ${steps.indexOf(fast)})${loop ? `, ${steps.at(-1).toFixed(1)} px over the seam` : ''}`);
});
