#!/usr/bin/env node
// Compiles each source by itself: in its group one may live on what a neighbour includes, until that moves.
//     tools/alone.mjs build/check
// What passed once is remembered in ~/.cache/larderfell by the digest of the source and of all that it includes.
import { spawn } from 'node:child_process';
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
  digests.set(file, '');                               // a header that includes itself in the end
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
const work = builds.filter(({ file }) => file.includes('/groups/')).flatMap(({ file, command, directory }) =>
  [...fs.readFileSync(file, 'utf8').matchAll(INCLUDE)].map(([, name]) => ({
    name, directory, digest: digestOf(path.join(ROOT, name)),
    command: command.replace(/^.*?(\S*(clang\+\+|c\+\+|g\+\+)) /, '$1 ').replace(/ -o \S+ -c .+$/, '') + ` -fsyntax-only "${path.join(ROOT, name)}"`,
  }))).filter(({ digest }) => !passed.has(digest));

let failures = 0;
async function worker() {
  for (let one; (one = work.pop());) {
    const status = await new Promise(done =>
      spawn('sh', ['-c', one.command], { cwd: one.directory, stdio: ['ignore', 'inherit', 'inherit'] }).on('close', done));
    status === 0 ? fs.appendFileSync(PASSED, `${one.digest}\n`) : (failures += 1, console.error(`${one.name} lacks an include`));
  }
}
fs.mkdirSync(path.dirname(PASSED), { recursive: true });
if (work.length > 0) console.log(`${work.length} sources to compile alone`);
await Promise.all(Array.from({ length: os.cpus().length }, worker));
process.exit(failures > 0 ? 1 : 0);
