#!/usr/bin/env node
// Assembles build/content/, the folder that the game reads at run time: pictures, people, sounds,
// fonts, and the texts and tables of content/ as they stand. Then build/delivery/, the same content split for
// downloads.
//
// Drawings and sounds, which take long, are kept in ~/.cache/larderfell under the digest of their sources, for all
// work trees.
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { eventRows } from '../content/events.mjs';
import { kitchens } from '../content/kitchens/make.mjs';
import { resourceRows } from '../content/resources.mjs';
import { deliver } from './delivery.mjs';
import { install, isInstalled } from './npm.mjs';

const PROJECT = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '..');
const CONTENT = path.join(PROJECT, 'content'), ART = path.join(CONTENT, 'art'), SOUND = path.join(CONTENT, 'sound');
const ROOT = path.join(PROJECT, 'build/content');
const CACHE = path.join(process.env.XDG_CACHE_HOME || path.join(os.homedir(), '.cache'), 'larderfell');
const KEPT_DAYS = 14;
const LARGE_SCREENS = !process.argv.includes('--small');      // the double size takes 3/4 of the drawing time

const COPIED = ['ani', 'html', 'language', 'layout', 'licences', 'particles', 'shaders'];
const FONTS = {
  'fonts/font_ui.ttf': 'fredoka/700Bold/Fredoka_700Bold.ttf',
  'fonts/font_ui_600.ttf': 'fredoka/600SemiBold/Fredoka_600SemiBold.ttf',
  'fonts/num.ttf': 'fredoka/700Bold/Fredoka_700Bold.ttf',
  'fonts/font_han.ttf': 'zcool-kuaile/400Regular/ZCOOLKuaiLe_400Regular.ttf',
};
// Pictures that game code asks for under a second name, and those that it asks for by a number.
const ALIASES = JSON.parse(fs.readFileSync(path.join(ART, 'aliases.json')));
const NUMBERS = JSON.parse(fs.readFileSync(path.join(ART, 'numbers.json')));

let KITCHENS;  // made by main, which reports what is wrong with one

const digestOf = text => createHash('sha1').update(text).digest('hex').slice(0, 20);

/** Paths of all files below a folder, relative to it. */
function filesIn(dir, skip = []) {
  if (!fs.existsSync(dir)) return [];
  return fs.readdirSync(dir, { withFileTypes: true }).filter(e => !skip.includes(e.name) && e.name[0] !== '.')
    .flatMap(e => e.isDirectory() ? filesIn(path.join(dir, e.name)).map(f => `${e.name}/${f}`) : e.name).sort();
}

function digest(dir, files) {
  const hash = createHash('sha1');
  for (const f of files) hash.update(`${f}\0`).update(fs.readFileSync(path.join(dir, f))).update('\0');
  return hash.digest('hex').slice(0, 20);
}

const run = (dir, command, ...args) => new Promise((done, fail) => {
  const child = spawn(command, args, { cwd: dir, stdio: ['ignore', 'pipe', 'inherit'] });
  let text = '';
  child.stdout.on('data', d => { text += d; });
  child.on('error', e => fail(Error(`${command} did not start: ${e.message}`)));
  child.on('close', code => code ? fail(Error(`${[command, ...args].join(' ')} failed\n${text}`)) : done(text.trim()));
});

/** The cached folder of this name, made by `make(folder)` if it is missing. */
async function cached(name, make) {
  const dir = path.join(CACHE, name);
  if (!fs.existsSync(dir)) {
    fs.mkdirSync(CACHE, { recursive: true });
    const work = fs.mkdtempSync(path.join(CACHE, 'work-'));
    try {
      await make(work);
      fs.renameSync(work, dir);
    } catch (e) {
      fs.rmSync(work, { recursive: true, force: true });
      if (!fs.existsSync(dir)) throw e;       // else another run was faster
    }
  }
  fs.utimesSync(dir, new Date(), new Date());
  return dir;
}

let installed;
const packages = () => installed ??= (async () => {
  if (isInstalled(ART)) return;
  console.log('content: fetching drawings and fonts from the npm registry');
  await install(ART);
})();

/** All drawn pictures; `scale` 2 is for large screens. */
const pictures = scale => {
  const files = filesIn(ART, ['node_modules', 'out', 'mock', 'README.md', 'aliases.json', 'numbers.json']).filter(f => !/^people\/(out|sheets|README)/.test(f));
  const also = JSON.stringify(KITCHENS.pictures);
  return cached(`pictures-${digestOf(digest(ART, files) + also)}${scale > 1 ? `-${scale}x` : ''}`, async out => {
    await packages();
    console.log(`content: drawing pictures${scale > 1 ? ' for large screens' : ''}`);
    const list = path.join(out, '.kitchens.json');
    fs.writeFileSync(list, also);
    console.log(`content: ${await run(ART, 'node', 'compose.mjs', '--scale', String(scale), '--also', list, '--out', out)}`);
    fs.mkdirSync(path.join(out, 'fonts'));
    for (const [to, from] of Object.entries(FONTS)) fs.copyFileSync(path.join(ART, 'node_modules/@expo-google-fonts', from), path.join(out, to));
  });
};

const people = () => {
  const dir = path.join(ART, 'people'), files = filesIn(dir, ['out', 'sheets', 'README.md', 'preview.mjs', 'still.mjs']);
  return cached(`people-${digest(dir, files)}`, async out => {
    console.log('content: drawing people');
    console.log(`content: ${await run(dir, 'node', 'guests.mjs', '--out', `${out}/role`)}`);
  });
};

/** Each sound has a cached folder of its own, so that one changed recipe costs one sound. */
async function sounds() {
  const studio = digest(SOUND, filesIn(SOUND, ['out', 'tunes', 'effects', 'README.md']));
  const all = ['tunes', 'effects'].flatMap(kind => filesIn(path.join(SOUND, kind)).map(file => ({
    kind, name: path.basename(file, '.txt'), folder: `sound-${digest(path.join(SOUND, kind), [file])}-${studio}`,
  })));
  const missing = all.filter(s => !fs.existsSync(path.join(CACHE, s.folder)));
  if (missing.length) {
    console.log(`content: rendering ${missing.length} sounds`);
    fs.mkdirSync(CACHE, { recursive: true });
    const work = fs.mkdtempSync(path.join(CACHE, 'work-'));
    try {
      await run(SOUND, 'node', 'sound.mjs', '--out', work, ...missing.map(s => s.name));
      for (const s of missing) await cached(s.folder, out => fs.renameSync(`${work}/${s.kind}/${s.name}.ogg`, `${out}/${s.name}.ogg`));
    } finally {
      fs.rmSync(work, { recursive: true, force: true });
    }
  }
  return all.map(s => [`sound/ios/${s.name}.mp3`, path.join(CACHE, s.folder, `${s.name}.ogg`)]);
}

function readRows(file) {
  try {
    return JSON.parse(fs.readFileSync(file));
  } catch (e) {
    throw Error(`${path.relative(PROJECT, file)}: ${e.message}`);
  }
}

/** The rows of view_tbl and load_res_tbl, from the layouts that say "view": {"ID": 15, "Name": "Energy"}. */
function* viewRows() {
  const written = filesIn(path.join(CONTENT, 'layout')).map(file => [`layout/${file}`, fs.readFileSync(path.join(CONTENT, 'layout', file), 'utf8')]);
  for (const [from, text] of [...written, ...Object.entries(KITCHENS.layouts)]) {
    const said = text.match(/"view"\s*:\s*(\{(?:[^{}"]|"[^"]*")*\}|\[(?:[^\]"]|"[^"]*")*\])/);
    for (const view of said ? [JSON.parse(said[1])].flat() : []) {
      yield ['view_tbl', from, { ID: view.ID, Edit: view.ID, Bg: 0, CanKeep: 1, Load: '{}', ...view }];
      yield ['load_res_tbl', from, { ID: view.ID, Name: path.basename(from, '.json'), Type: 3, File: from }];
    }
  }
}

/** The tables: each is data/NAME.json and the files of data/NAME/, one for each feature. */
function tables() {
  const all = new Map(), faults = [];       // name -> id -> { row, from }
  const table = name => all.get(name) ?? all.set(name, new Map()).get(name);
  const add = (name, from, row) => {
    const id = row.ID ?? row.ClassID;
    const first = table(name).get(id);
    if (first) faults.push(`${name}: the id ${id} stands in content/${first.from} and in content/${from}`);
    else table(name).set(id, { row, from });
  };
  for (const file of filesIn(path.join(CONTENT, 'data')).filter(file => file.endsWith('.json'))) {
    const name = file.split('/')[0].replace(/\.json$/, '');
    table(name);
    for (const row of readRows(path.join(CONTENT, 'data', file))) add(name, `data/${file}`, row);
  }
  for (const generated of [...viewRows(), ...KITCHENS.rows, ...resourceRows()]) add(...generated);
  for (const generated of eventRows(name => [...table(name).values()].map(({ row }) => row))) add(...generated);
  for (const [id, File] of Object.entries(NUMBERS)) if (!table('res_tbl').has(+id)) add('res_tbl', 'art/numbers.json', { ID: +id, File });
  if (faults.length) throw Error(faults.join('\n'));

  return [...all].map(([name, rows]) => [`data/${name}.json`,
    `[${[...rows].sort(([a], [b]) => a - b).map(([, { row }]) => JSON.stringify(row)).join(',\n')}]\n`]);
}

/** Writes [name, text] pairs into cached files, and returns [name, file] pairs. */
async function stored(texts) {
  const flat = name => name.replaceAll('/', '-');
  const dir = await cached(`texts-${digestOf(texts.join())}`, out => texts.forEach(([name, text]) => fs.writeFileSync(path.join(out, flat(name)), text)));
  return texts.map(([name]) => [name, path.join(dir, flat(name))]);
}

/** Makes the root hold just these files. A file of equal size and date counts as unchanged and isn't read. */
function assemble(wanted) {
  let copied = 0, removed = 0;
  for (const old of filesIn(ROOT)) if (!wanted.has(old)) { fs.rmSync(path.join(ROOT, old)); removed++; }
  for (const [name, from] of wanted) {
    const to = path.join(ROOT, name), source = fs.statSync(from), there = fs.statSync(to, { throwIfNoEntry: false });
    if (there?.size === source.size) {
      if (Math.abs(there.mtimeMs - source.mtimeMs) < 2) continue;
      if (fs.readFileSync(to).equals(fs.readFileSync(from))) { fs.utimesSync(to, source.atime, source.mtime); continue; }
    }
    fs.mkdirSync(path.dirname(to), { recursive: true });
    const fresh = path.join(path.dirname(to), `.${process.pid}-${path.basename(to)}`);      // a running game never sees half a file
    fs.copyFileSync(from, fresh);
    fs.utimesSync(fresh, source.atime, source.mtime);
    fs.renameSync(fresh, to);
    copied++;
  }
  return { copied, removed };
}

function forgetOld() {
  const limit = Date.now() - KEPT_DAYS * 864e5;
  for (const dir of [CACHE, path.join(CACHE, 'drawn')]) if (fs.existsSync(dir)) for (const name of fs.readdirSync(dir)) {
    const file = path.join(dir, name);
    if (name !== 'drawn' && fs.statSync(file, { throwIfNoEntry: false })?.mtimeMs < limit) fs.rmSync(file, { recursive: true, force: true });
  }
}

async function main() {
  KITCHENS = kitchens();
  const single = pictures(1), double = LARGE_SCREENS && single.then(() => pictures(2));     // later, to reuse what is drawn for both sizes
  const [drawn, twice, cast, heard] = await Promise.all([single, double, people(), sounds()]);
  const wanted = new Map(heard);
  for (const dir of [drawn, cast]) for (const f of filesIn(dir)) wanted.set(f, path.join(dir, f));
  for (const [name, picture] of Object.entries(ALIASES)) {
    if (!wanted.has(picture)) throw Error(`content/art/aliases.json: "${name}" needs ${picture}, which nothing draws`);
    wanted.set(name, wanted.get(picture));
  }
  // A picture for large screens goes beside the small one, under each of its names: ui/board.png, ui/board@2x.png.
  for (const [name, from] of [...wanted]) if (twice && name.endsWith('.png') && from.startsWith(drawn))
    wanted.set(name.replace(/\.png$/, '@2x.png'), path.join(twice, path.relative(drawn, from)));
  for (const [id, picture] of Object.entries(NUMBERS))
    if (!wanted.has(picture)) throw Error(`content/art/numbers.json: ${id} needs ${picture}, which nothing draws`);
  for (const dir of COPIED) for (const f of filesIn(path.join(CONTENT, dir))) wanted.set(`${dir}/${f}`, path.join(CONTENT, dir, f));
  for (const [name, from] of await stored([...tables(), ...Object.entries(KITCHENS.layouts)])) wanted.set(name, from);
  const { copied, removed } = assemble(wanted);
  deliver(readRows(path.join(CONTENT, 'delivery.json')), ROOT, path.join(PROJECT, 'build/delivery'), filesIn);
  if (copied) forgetOld();
  const change = [copied && `${copied} new`, removed && `${removed} removed`].filter(Boolean).join(', ') || 'unchanged';
  console.log(`content: ${wanted.size} files in build/content, ${change}`);
}

main().catch(e => {
  console.error(`content: ${e.message}`);
  process.exit(1);
});
