#!/usr/bin/env node
// Expands recipes into plain SVG and renders them to PNG: food/bun.svg becomes out/food/bun.png.
//
//   node compose.mjs                every picture that the game uses
//   node compose.mjs grill level    only these, also those that export nothing, such as mock/
//   node compose.mjs --out DIR      where to write
//   node compose.mjs --also LIST    further pictures: a JSON file of [{ file, recipe, args }]
//   node compose.mjs --scale 2      pixel density
//
// A recipe is SVG text with a <part> root. Attributes of the root are its
// parameters and their defaults: w, h, anchor, pad and slice have a fixed sense.
//   {expression}               in any attribute or text: parameters, the colours
//                              of palette.json by name, and the helpers below
//   <button x="9" y="9" .../>  any other recipe by its file name; x and y place
//                              its anchor; also scale, rotate, opacity, flip
//   <emoji name x y size/>     a drawing of the emoji package, x y its centre;
//                              also rotate, opacity, flip, look="grey|shadow|sad"
//   <person name move frame x y/>  someone of people/, x y between the feet;
//                              also scale, rotate, opacity, flip, part="head"
//   <let a="expression"/>      names a value for what follows
//   if="expression"            on any element: leaves it out unless this is true
//   for="v in expression"      on any element: repeats it (a number counts from 0)
//   <content/>                 where the children given to a recipe go
//   <export color="a b"/>      writes a PNG for each combination of the values;
//                              as="x" adds x to its name, to="{expression}" is the whole name
import { createHash } from 'node:crypto';
import events from 'node:events';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';
import { Worker } from 'node:worker_threads';
import { mix } from './people/color.mjs';
import { Drawers } from './people/drawers.mjs';
import { names as people, still } from './people/still.mjs';

const ROOT = path.dirname(fileURLToPath(import.meta.url));
const at = (...p) => path.join(ROOT, ...p);
const FOLDERS = ['ui', 'icon', 'food', 'kitchen', 'map', 'scene', 'effect', 'mock'];
const CACHE = path.join(process.env.XDG_CACHE_HOME || path.join(os.homedir(), '.cache'), 'larderfell/drawn');
const FONTS = at('node_modules/@expo-google-fonts/fredoka'), HAN_FONTS = at('node_modules/@expo-google-fonts/zcool-kuaile');
const SVG = new Set(('a circle clipPath defs ellipse feBlend feColorMatrix feComposite feFlood ' +
  'feGaussianBlur feMerge feMergeNode feMorphology feOffset filter g image line linearGradient mask ' +
  'path pattern polygon polyline radialGradient rect stop svg text tspan use').split(' '));
const PLACING = ['x', 'y', 'scale', 'rotate', 'opacity', 'flip'];

class RecipeError extends Error {}
const fail = (node, text) => { throw new RecipeError(`${node.file}:${node.line}: ${text}`); };

// ---------------------------------------------------------------- reading

function parse(text, file) {
  const root = { kids: [] }, open = [root];
  const token = /<!--[^]*?-->|<(\/?)([\w.-]+)((?:\s+[\w:.-]+\s*=\s*"[^"]*")*)\s*(\/?)>|[^<]+|</g;
  let line = 1;
  for (const [all, close, tag, attrs, empty] of text.matchAll(token)) {
    const top = open[open.length - 1], node = { tag, file, line, kids: [], attrs: {} };
    line += all.split('\n').length - 1;
    if (all === '<') fail(node, 'malformed tag');
    if (all.startsWith('<!--')) continue;
    if (!tag) { if (all.trim()) top.kids.push({ ...node, text: template(all.trim(), node) }); continue; }
    if (close) { if (open.pop().tag !== tag) fail(node, `</${tag}> closes <${top.tag}>`); continue; }
    for (const [, k, v] of attrs.matchAll(/([\w:.-]+)\s*=\s*"([^"]*)"/g))
      node.attrs[k] = ['if', 'for'].includes(k) || tag === 'let' ? v : template(v, node);
    if (attrs && attrs.includes('for=')) node.loop = node.attrs.for.match(/^(\w+) in (.+)$/s) ?? fail(node, 'for needs "name in expression"');
    top.kids.push(node);
    if (!empty) open.push(node);
  }
  if (open.length > 1) fail(open.pop(), 'tag is never closed');
  return root.kids[0];
}

const entity = { '&lt;': '<', '&gt;': '>', '&amp;': '&' };
const compiled = new Map();
function run(code, scope, node) {
  if (!compiled.has(code)) {
    const js = code.replace(/&(lt|gt|amp);/g, e => entity[e]);
    try { compiled.set(code, new Function('$', `with ($) { return (${js}) }`)); }
    catch (e) { fail(node, `${e.message} in {${code}}`); }
  }
  try { return compiled.get(code)(scope); } catch (e) { fail(node, `${e.message} in {${code}}`); }
}

const number = v => typeof v === 'string' && v !== '' && String(+v) === v ? +v : v;
const print = v => typeof v === 'number' ? +v.toFixed(2) : v;
function template(text, node) {
  const bits = text.split(/\{([^{}]*(?:\{[^{}]*\}[^{}]*)*)\}/);
  if (bits.length === 1) return () => number(text);
  if (bits.length === 3 && !bits[0] && !bits[2]) return s => run(bits[1], s, node);
  return s => bits.map((b, i) => i % 2 ? print(run(b, s, node)) : b).join('');
}

// ---------------------------------------------------------------- helpers for expressions

const isHan = text => /[\u2e80-\uffef]/.test(text);       // a Chinese character or one of its wide signs
const font = {};
function textWidth(text, size, weight = 700) {
  const f = font[weight] ??= readFont(weight);
  return [...String(text)].reduce((sum, c) => sum + (isHan(c) ? f.em : f.advance(c.codePointAt(0))), 0) * size / f.em;
}
function readFont(weight) {
  const dir = fs.readdirSync(FONTS).find(d => d.startsWith(weight)) ?? '700Bold';
  const b = fs.readFileSync(path.join(FONTS, dir, `Fredoka_${dir}.ttf`)), table = {};
  for (let i = 0, p = 12; i < b.readUInt16BE(4); i++, p += 16) table[b.toString('latin1', p, p + 4)] = b.readUInt32BE(p + 8);
  let cmap = 0;
  for (let i = 0, p = table.cmap + 4; i < b.readUInt16BE(table.cmap + 2); i++, p += 8) {
    const t = table.cmap + b.readUInt32BE(p + 4);
    if (b.readUInt16BE(t) === 4) cmap = t;
  }
  const n = b.readUInt16BE(cmap + 6), wide = b.readUInt16BE(table.hhea + 34);
  const glyph = c => {
    for (let i = 0, p = cmap + 14; i < n; i += 2) if (c <= b.readUInt16BE(p + i)) {
      const start = b.readUInt16BE(p + n + 2 + i), delta = b.readUInt16BE(p + 2 * n + 2 + i), r = p + 3 * n + 2 + i, off = b.readUInt16BE(r);
      if (c < start) return 0;
      return off ? b.readUInt16BE(r + off + 2 * (c - start)) : (c + delta) & 0xffff;
    }
    return 0;
  };
  return { em: b.readUInt16BE(table.head + 18), advance: c => b.readUInt16BE(table.hmtx + 4 * Math.min(glyph(c), wide - 1)) };
}
const helpers = {
  mix, textWidth,
  fontFor: text => isHan(text) ? 'ZCOOL KuaiLe' : 'Fredoka',
  light: (c, t) => mix(c, '#ffffff', t),
  dark: (c, t) => mix(c, '#3a1420', t),
  noise: i => { const v = Math.sin(i * 127.1 + 11.7) * 43758.5453; return v - Math.floor(v); },   // steady 0..1
  ...Object.fromEntries(['min', 'max', 'abs', 'floor', 'ceil', 'round', 'sin', 'cos', 'PI'].map(k => [k, Math[k]])),
};

// ---------------------------------------------------------------- expanding

const files = new Map();
for (const dir of FOLDERS) if (fs.existsSync(at(dir))) for (const f of fs.readdirSync(at(dir))) {
  const name = path.basename(f, '.svg');
  if (!f.endsWith('.svg')) continue;
  if (files.has(name)) throw new RecipeError(`${dir}/${f}: ${files.get(name)} has the same name`);
  files.set(name, `${dir}/${f}`);
}
const recipes = new Map();
function recipe(name) {
  if (!recipes.has(name)) recipes.set(name, parse(fs.readFileSync(at(files.get(name)), 'utf8'), files.get(name)));
  return recipes.get(name);
}

function nearest(word, words) {
  const pairs = w => new Set([...w].slice(1).map((c, i) => w[i] + c)), a = pairs(word);
  const score = w => { const b = pairs(w); return 2 * [...a].filter(p => b.has(p)).length / (a.size + b.size || 1); };
  const best = [...words].map(w => [score(w), w]).sort((x, y) => y[0] - x[0]).slice(0, 3).filter(x => x[0] > 0.3);
  return best.length ? `; near: ${best.map(x => x[1]).join(', ')}` : '';
}

const globals = Object.assign(Object.create(null), helpers, JSON.parse(fs.readFileSync(at('palette.json'))));
const icons = JSON.parse(fs.readFileSync(at('node_modules/@iconify-json/fluent-emoji/icons.json'))).icons;
let copies = 0;

const filtered = matrix => body => `<defs><filter id="look"><feColorMatrix ${matrix}/></filter></defs><g filter="url(#look)">${body}</g>`;
const looks = {
  '': body => body,
  grey: filtered('type="saturate" values="0.12"'),
  shadow: filtered('values="0 0 0 0 .29 0 0 0 0 .16 0 0 0 0 .12 0 0 0 1 0"'),
  sad: body => body.replace(/<path fill="#(?:8[789]0[0-3]|2A02)\w\w"[^>]* d="M[\d.]+ ([\d.]+)[^>]*>/,       // the mouth, upside down
    (mouth, y) => `<g transform="translate(16 ${+y + 0.7}) scale(0.8 -0.75) translate(-16 ${-y - 0.7})">${mouth}</g>`),
};

const children = (node, ctx) => node.kids.map(k => element(k, ctx)).join('');
function element(node, ctx) {
  if (node.text) return print(node.text(ctx.scope));
  if (!node.loop) return once(node, ctx);
  const [, name, list] = node.loop, values = run(list, ctx.scope, node);
  return [...(typeof values === 'number' ? Array(values).keys() : values)]
    .map(v => once(node, { ...ctx, scope: Object.assign(Object.create(ctx.scope), { [name]: v }) })).join('');
}
function once(node, ctx) {
  const { tag, attrs } = node;
  if (attrs.if && !run(attrs.if, ctx.scope, node)) return '';
  if (tag === 'export') return '';
  if (tag === 'content') return ctx.content();
  if (tag === 'let') { for (const k in attrs) if (k !== 'if') ctx.scope[k] = run(attrs[k], ctx.scope, node); return ''; }
  const args = {};
  for (const k in attrs) if (k !== 'if' && k !== 'for') args[k] = attrs[k](ctx.scope);
  if (tag === 'emoji') return emoji(node, args, ctx);
  if (tag === 'person') return person(node, args, ctx);
  if (files.has(tag)) return include(node, args, ctx);
  if (!SVG.has(tag)) fail(node, `no recipe or SVG element <${tag}>${nearest(tag, [...files.keys(), ...SVG, 'emoji', 'person'])}`);
  let out = `<${tag}`;
  for (const k in args) {       // ids are local to each copy of a recipe
    let v = String(print(args[k]));
    if (k === 'id') v += '_' + ctx.copy;
    else if (v.includes('#')) v = v.replace(/url\(#([\w-]+)\)/g, `url(#$1_${ctx.copy})`);
    if (k === 'href' && v[0] === '#') v += '_' + ctx.copy;
    out += ` ${k}="${v.replace(/&(?!\w+;)/g, '&amp;').replace(/</g, '&lt;')}"`;
  }
  const inner = children(node, ctx);
  return inner ? `${out}>${inner}</${tag}>` : `${out}/>`;
}

function place(a, dx, dy, inner) {
  const t = [`translate(${print(a.x ?? 0)} ${print(a.y ?? 0)})`];
  if (a.rotate) t.push(`rotate(${print(a.rotate)})`);
  if (a.scale || a.flip) t.push(`scale(${(a.flip ? -1 : 1) * (a.scale || 1)} ${a.scale || 1})`);
  if (dx || dy) t.push(`translate(${print(-dx)} ${print(-dy)})`);
  return `<g transform="${t.join(' ')}"${a.opacity != null ? ` opacity="${print(a.opacity)}"` : ''}>${inner}</g>`;
}

const head = (w, h, more = '') => `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}"${more}>`;
const sprites = new Map();       // emoji and people by id: drawn alone and once, so that no ids clash
function sprite(ctx, id, w, h, svg) {
  if (!sprites.has(id)) sprites.set(id, { w, h, svg: svg() });
  ctx.used.add(id);
}
function emoji(node, a, ctx) {
  const { name, size = 64, look = '' } = a;
  if (!icons[name]) fail(node, `no emoji "${name}"${nearest(String(name), Object.keys(icons))}`);
  if (!looks[look]) fail(node, `no look "${look}"; there are ${Object.keys(looks).filter(Boolean).join(', ')}`);
  const px = [96, 192, 320, 512, 768, 1152].find(p => p >= size * 2.5) ?? 1536;
  const id = `${name}${look && '-' + look}-${px}`;
  sprite(ctx, id, px, px, () => head(px, px, ' viewBox="0 0 32 32"') + looks[look](icons[name].body) + '</svg>');
  return place(a, size / 2, size / 2, `<use href="#${id}" transform="scale(${+(size / px).toFixed(4)})"/>`);
}
function person(node, a, ctx) {
  const { name, move = 'idle', frame = 0, part } = a, sharp = [1, 1.5, 2, 3].find(p => p >= (a.scale ?? 1) * 1.6) ?? 4;
  if (!people.includes(name)) fail(node, `no person "${name}"${nearest(String(name), people)}`);
  const id = [name, move, frame, part, sharp].join('-');
  sprite(ctx, id, 400 * sharp, 430 * sharp, () => head(400 * sharp, 430 * sharp, ' viewBox="-200 -410 400 430"') + still(name, move, frame, part) + '</svg>');
  return place(a, 200, 410, `<use href="#${id}" transform="scale(${+(1 / sharp).toFixed(4)})"/>`);
}

function bind(part, node, args) {
  const scope = Object.create(globals);
  for (const k in args) if (!(k in part.attrs) && !PLACING.includes(k))
    fail(node, `<${node.tag}> has no "${k}"; it has ${Object.keys(part.attrs).join(', ')}`);
  for (const k in part.attrs) scope[k] = args[k] ?? part.attrs[k](scope);
  return scope;
}
function include(node, args, ctx) {
  if (ctx.inside.includes(node.tag)) fail(node, `<${node.tag}> contains itself`);
  const part = recipe(node.tag), scope = bind(part, node, args), inside = [...ctx.inside, node.tag];
  const [ax, ay] = String(scope.anchor ?? '0.5 0.5').split(' ').map(Number);
  const inner = children(part, { scope, inside, used: ctx.used, copy: ++copies, content: () => children(node, ctx) });
  return place(args, ax * (scope.w ?? 0), ay * (scope.h ?? 0), inner);
}

/** The pictures that a recipe exports: [{ name, w, h, pad, slice, used, body }]; a `named` recipe needs no <export/>. */
function pictures(name, named) {
  const part = recipe(name), exports = part.kids.filter(k => k.tag === 'export');
  if (!exports.length && named) exports.push({ attrs: {}, kids: [] });
  return exports.flatMap(e => {
    let sets = [{ name, args: {} }];
    for (const k in e.attrs) if (k !== 'to') {
      const values = String(e.attrs[k](globals)).split(' ');
      sets = sets.flatMap(s => values.map(v => ({ name: values.length > 1 || k === 'as' ? `${s.name}-${v}` : s.name, args: k === 'as' ? s.args : { ...s.args, [k]: number(v) } })));
    }
    return sets.map(s => picture(name, e, s.args, e.attrs.to ?? (() => s.name)));
  });
}
function picture(name, asker, args, nameOf) {
  copies = 0;
  const part = recipe(name), scope = bind(part, asker, args), used = new Set(), pad = scope.pad ?? 0;
  const inner = children(part, { scope, used, inside: [name], copy: ++copies, content: () => '' });
  const w = scope.w + 2 * pad, h = scope.h + 2 * pad;
  const slice = scope.slice && String(scope.slice).split(' ').map(v => +v && +v + pad);
  return { name: nameOf(scope), w, h, pad, slice, used, body: pad ? `<g transform="translate(${pad} ${pad})">${inner}</g>` : inner };
}

// ---------------------------------------------------------------- rendering

async function each(list, job) {
  const rest = [...list];
  await Promise.all(Array.from({ length: os.cpus().length }, async () => { while (rest.length) await job(rest.shift()); }));
}

const digest = text => createHash('sha1').update(text).digest('hex');

async function main() {
  const { values: { out, scale, also }, positionals: names } = parseArgs({
    allowPositionals: true, options: { out: { type: 'string', default: at('out') }, scale: { type: 'string', default: '1' }, also: { type: 'string' } },
  });
  const wanted = names.length ? names : [...files.keys()].filter(n => !files.get(n).startsWith('mock'));
  for (const n of wanted) if (!files.has(n)) throw new RecipeError(`no recipe "${n}"${nearest(n, files.keys())}`);
  const all = wanted.flatMap(n => pictures(n, names.length).map(p => ({ ...p, dir: path.dirname(files.get(n)) })));
  for (const { file, recipe: name, args } of also ? JSON.parse(fs.readFileSync(also)) : [])
    all.push({ ...picture(name, { file, line: 0, tag: name }, args, () => path.basename(file, '.png')), dir: path.dirname(file) });
  const paths = all.map(p => `${p.dir}/${p.name}`), twice = paths.find((p, i) => paths.indexOf(p) < i);
  if (twice) throw new RecipeError(`two pictures are named ${twice}`);

  // Finished drawings lie in the cache under the digest of their SVG text, for all work trees.
  fs.mkdirSync(CACHE, { recursive: true });
  const own = fs.mkdtempSync(`${CACHE}/work-`), drawers = new Drawers({ ...process.env, FONTCONFIG_FILE: `${own}/fonts.conf` });
  fs.writeFileSync(`${own}/fonts.conf`, `<fontconfig><dir>${FONTS}</dir><dir>${HAN_FONTS}</dir><dir>/usr/share/fonts/opentype/noto</dir><cachedir>${CACHE}/fonts</cachedir></fontconfig>`);
  const drawing = new Map();       // equal drawings are made once
  let drawn = 0;
  const draw = (text, scale) => {
    const id = `${digest(text)}-${scale}`;
    if (!drawing.has(id)) drawing.set(id, render(id, text, scale));
    return drawing.get(id);
  };
  async function render(id, text, scale) {
    const png = `${CACHE}/${id}.png`;
    if (fs.existsSync(png)) { fs.utimesSync(png, new Date(), new Date()); return png; }
    fs.writeFileSync(`${own}/${id}.svg`, text);
    await drawers.draw(`${own}/${id}`, scale);
    fs.renameSync(`${own}/${id}.png`, png);
    drawn++;
    return png;
  }

  // Pictures with at least this many pixels are packed for quick decoding, which often falls into the frame that
  // first shows them.
  const LARGE = 500_000;
  let packer, packing = Promise.resolve();       // one thread for all: starting more would take longer than packing
  const quick = png => {
    const file = png.replace('.png', '-quick.png');
    if (!drawing.has(file)) drawing.set(file, repack(png, file));
    return drawing.get(file);
  };
  async function repack(png, file) {
    if (fs.existsSync(file)) { fs.utimesSync(file, new Date(), new Date()); return file; }
    const work = `${own}/${path.basename(file)}`;
    packer ??= new Worker(at('quick.mjs'));
    packing = packing.then(() => {
      packer.postMessage({ from: png, to: work });
      return events.once(packer, 'message');
    });
    await packing;
    fs.renameSync(work, file);
    return file;
  }

  try {
    const data = {};
    await each(sprites, async ([id, { w, h, svg }]) => {
      data[id] = `<image id="${id}" width="${w}" height="${h}" href="data:image/png;base64,${fs.readFileSync(await draw(svg, 1), 'base64')}"/>`;
    });
    await each(all, async p => {
      const png = await draw(`${head(p.w, p.h)}<defs>${[...p.used].map(id => data[id]).join('')}</defs>${p.body}</svg>`, scale);
      fs.mkdirSync(path.join(out, p.dir), { recursive: true });
      fs.copyFileSync(p.w * p.h < LARGE ? png : await quick(png), path.join(out, p.dir, `${p.name}.png`));
    });
  } finally {
    drawers.close();
    packer?.terminate();
    fs.rmSync(own, { recursive: true, maxRetries: 5 });
  }
  if (!names.length) {            // sizes in pixels at 1x; slice: left top right bottom
    const kit = all.filter(p => p.dir === 'ui').map(({ name, w, h, pad, slice }) => JSON.stringify({ name, w, h, pad, slice }));
    fs.writeFileSync(path.join(out, 'ui/kit.json'), `[\n${kit.join(',\n')}\n]\n`);
  }
  console.log(`${all.length} pictures, ${drawn} drawn`);
}

main().catch(e => {
  console.error(e instanceof RecipeError ? e.message : e);
  process.exit(1);
});
