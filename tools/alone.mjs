#!/usr/bin/env node
// Compiles each source and each header by itself: the build compiles the sources of a folder in groups, where one may
// lack an include that a neighbour happens to have. Also compiles all sources of a folder together if the build splits
// them into several groups: a new source moves others from group to group, so no two sources of a folder may give one
// name to different things.
//     tools/alone.mjs build/check
// What passed once is remembered in ~/.cache/larderfell by the digest of the file and of all that it includes.
import { execFileSync, spawn } from 'node:child_process';
import crypto from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const ROOT = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '..');
const PASSED = path.join(process.env.XDG_CACHE_HOME || path.join(os.homedir(), '.cache'), 'larderfell/alone.txt');
const builds = JSON.parse(fs.readFileSync(path.join(process.argv[2], 'compile_commands.json')));

const INCLUDE = /^#include "([^"]+)"/gm;
const digests = new Map();
function digestOf(file) {
  if (digests.has(file)) return digests.get(file);
  digests.set(file, '');                               // ends the search where headers include each other
  const text = fs.readFileSync(file, 'utf8'), hash = crypto.createHash('sha1').update(text);
  for (const [, name] of text.matchAll(INCLUDE)) {
    const found = [ROOT, path.join(ROOT, 'Classes'), path.dirname(file)].map(dir => path.join(dir, name))
      .find(each => fs.existsSync(each));
    if (found) hash.update(digestOf(found));
  }
  digests.set(file, hash.digest('hex'));
  return digests.get(file);
}

const passed = new Set(fs.existsSync(PASSED) ? fs.readFileSync(PASSED, 'utf8').split('\n') : []);

// The compiler's command for the sources of a group, without the file's name.
const flagsOf = ({ command }) =>
  `${command.replace(/^.*?(\S*(clang\+\+|c\+\+|g\+\+)) /, '$1 ').replace(/ -o \S+ -c .+$/, '')} -fsyntax-only`;
const groups = builds.filter(({ file }) => file.includes('/groups/')).map(build => ({
  ...build, flags: flagsOf(build), folder: build.file.replace(/_\d+\.cpp$/, ''),
  sources: [...fs.readFileSync(build.file, 'utf8').matchAll(INCLUDE)].map(([, name]) => name),
}));

const sources = groups.flatMap(({ flags, directory, sources }) =>
  sources.map(name => ({ name, file: path.join(ROOT, name), flags, directory, fault: 'lacks an include' })));

const folders = [...new Set(groups.map(({ folder }) => folder))].flatMap(folder => {
  const parts = groups.filter(group => group.folder === folder);
  if (parts.length === 1) return [];
  const file = `${folder}_whole.cpp`, names = parts.flatMap(({ sources }) => sources);
  fs.writeFileSync(file, names.map(name => `#include "${name}"\n`).join(''));
  return [{ ...parts[0], name: path.dirname(names[0]), file, fault: 'gives one name to different things' }];
});

// A header that some source includes first passes with that source. Each other header is compiled with the flags of
// the sources in its folder, or in the nearest folder above that has any.
const isProved = new Set(sources.map(({ file }) => fs.readFileSync(file, 'utf8').match(/^#include "([^"]+)"/m)?.[1]));
const flagsFor = new Map(groups.map(group => [path.dirname(group.sources[0]), group]));
const tops = new Set(sources.map(({ name }) => name.split('/')[0]));
const headers = execFileSync('find', [...tops, '-name', '*.h'], { cwd: ROOT, encoding: 'utf8' }).trim().split('\n')
  .filter(name => !isProved.has(name) && !isProved.has(name.replace('Classes/', ''))).flatMap(name => {
    let folder = path.dirname(name);
    while (folder !== '.' && !flagsFor.has(folder)) folder = path.dirname(folder);
    const like = flagsFor.get(folder);
    return like ? [{ ...like, name, file: path.join(ROOT, name), flags: `${like.flags} -Wno-pragma-once-outside-header -x c++`, fault: 'lacks an include' }] : [];
  });

const work = [...headers, ...sources, ...folders]  // taken from the end: the longest first
  .map(one => ({ ...one, digest: digestOf(one.file) })).filter(({ digest }) => !passed.has(digest));

let failures = 0;
async function worker() {
  for (let one; (one = work.pop());) {
    const status = await new Promise(done =>
      spawn('sh', ['-c', `${one.flags} "${one.file}"`], { cwd: one.directory, stdio: ['ignore', 'inherit', 'inherit'] }).on('close', done));
    status === 0 ? fs.appendFileSync(PASSED, `${one.digest}\n`) : (failures += 1, console.error(`${one.name} ${one.fault}`));
  }
}
fs.mkdirSync(path.dirname(PASSED), { recursive: true });
if (work.length > 0) console.log(`${work.length} files to compile alone`);
await Promise.all(Array.from({ length: os.cpus().length }, worker));
process.exit(failures > 0 ? 1 : 0);
