// Installs what a folder's package-lock.json lists: with npm, or where there is none by fetching the few archives
// itself. Debian's npm brings four hundred packages along, which a machine that only plays is spared.
//     node tools/npm.mjs FOLDER
import { execFile, execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { promisify } from 'node:util';

const REGISTRY = 'https://registry.npmjs.org';

// Downloads through the proxy that apt's settings or the environment name: `fetch` itself uses none.
async function fetchWithApt(url) {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'larderfell-')), file = path.join(folder, 'archive');
  try {
    await promisify(execFile)('/usr/lib/apt/apt-helper', ['download-file', url, file]);
    return new Response(fs.readFileSync(file));
  } finally {
    fs.rmSync(folder, { recursive: true });
  }
}

async function archive(name, { version, integrity }) {
  const url = `${REGISTRY}/${name}/-/${path.basename(name)}-${version}.tgz`;
  const answer = await fetch(url).catch(e => fetchWithApt(url).catch(() => {
    throw Error(`${url} can't be reached: ${e.cause?.message ?? e.message}`);
  }));
  if (!answer.ok) throw Error(`${url} answers ${answer.status}`);
  const bytes = Buffer.from(await answer.arrayBuffer());
  if (`sha512-${createHash('sha512').update(bytes).digest('base64')}` !== integrity) throw Error(`${url} isn't what package-lock.json expects`);
  return bytes;
}

async function fetchAll(folder) {
  const lock = path.join(folder, 'package-lock.json'), modules = path.join(folder, 'node_modules');
  const wanted = Object.entries(JSON.parse(fs.readFileSync(lock)).packages).filter(([place]) => place);
  const found = await Promise.all(wanted.map(async ([place, what]) => [place, await archive(place.split('node_modules/').pop(), what)]));
  fs.rmSync(modules, { recursive: true, force: true });
  for (const [place, bytes] of found) {
    fs.mkdirSync(path.join(folder, place), { recursive: true });
    execFileSync('tar', ['-xz', '--strip-components=1', '--no-same-owner', '-C', path.join(folder, place)], { input: bytes });
  }
  fs.copyFileSync(lock, path.join(modules, '.package-lock.json'));       // npm's own mark of a finished install
}

/** Whether the folder has all that its package-lock.json lists. */
export function isInstalled(folder) {
  const lock = path.join(folder, 'package-lock.json'), mark = path.join(folder, 'node_modules/.package-lock.json');
  return fs.existsSync(mark) && fs.statSync(mark).mtimeMs >= fs.statSync(lock).mtimeMs &&
    Object.keys(JSON.parse(fs.readFileSync(lock)).packages).every(place => fs.existsSync(path.join(folder, place)));
}

export async function install(folder) {
  if (isInstalled(folder)) return;
  try {
    await promisify(execFile)('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], { cwd: folder });
  } catch (e) {
    if (e.code !== 'ENOENT') throw Error(e.stderr || e.message);
    await fetchAll(folder);
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await install(process.argv[2]);
