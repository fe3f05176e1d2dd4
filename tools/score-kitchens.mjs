// Has the automatic player try every grade of the generated kitchens, and writes the middle of what it scores and
// earns to content/kitchens/scores.json, from which goals and prices follow.
//     node tools/score-kitchens.mjs PLAY [KITCHEN...]
import { execFile } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { KITCHENS } from '../content/kitchens/make.mjs';

const file = new URL('../content/kitchens/scores.json', import.meta.url), scores = JSON.parse(fs.readFileSync(file, 'utf8'));
const SEEDS = [1, 2, 3];
const START = 'tap Panel_privacy_policy/Button_ok\ntap Button_start\nwait for Loading\nwait for no Loading\nwait 1\n';

async function play(chapter, seed) {
  const data = fs.mkdtempSync(path.join(os.tmpdir(), 'score-')), script = path.join(data, 'script.txt');
  fs.writeFileSync(script, `${START}prove kitchen ${chapter}\n`);
  // Grades may be lost by the goals that are to be replaced.
  const printed = await new Promise(done =>
    execFile(process.argv[2], ['--headless', '--seed', seed, '--data', data, '--script', script], (error, out) => done(out)));
  fs.rmSync(data, { recursive: true });
  return [...printed.matchAll(/^\d+-(\d+) +grade (\d): \w+ +(\d+) of .*pays +(\d+).*/gm)];
}

async function score(name) {
  const { chapter } = (await import(`../content/kitchens/${name}.mjs`)).default, levels = [];
  for (const seed of SEEDS)
    for (const [line, level, grade, reached, pay] of await play(chapter, seed)) {
      if (line.includes('broke')) console.log(`seed ${seed}: ${line}`);
      ((levels[level - 1] ??= [])[grade - 1] ??= []).push({ score: +reached, pay: +pay });
    }
  scores[chapter] = levels.map(grades => grades.map(plays => plays.sort((a, b) => a.score - b.score)[plays.length >> 1]));
}

const names = process.argv.slice(3);
await Promise.all((names.length ? names : KITCHENS).map(score));
const block = ([chapter, levels]) => `"${chapter}": [\n${levels.map(grades => `  ${JSON.stringify(grades)}`).join(',\n')}\n]`;
fs.writeFileSync(file, `{${Object.entries(scores).map(block).join(', ')}}\n`);
