// Has the automatic player try every grade of the generated kitchens, and writes the median of what it scores and
// earns to content/kitchens/scores.json, from which goals and prices follow. "sure" is what four of five plays reach.
// "steady" is what a campaign at 1.5 taps a second scores in its grades, with the upgrades that were bought by then.
// Kitchens that aren't named keep their scores.
//     [JOBS=2] node tools/score-kitchens.mjs PLAY [KITCHEN...]
import { execFile } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { KITCHENS } from '../content/kitchens/make.mjs';

const file = new URL('../content/kitchens/scores.json', import.meta.url), scores = JSON.parse(fs.readFileSync(file, 'utf8'));
const NAMED = process.argv.length > 3 ? process.argv.slice(3) : KITCHENS;
const SEEDS = [1, 2, 3, 4, 5];
const JOBS = +process.env.JOBS || os.availableParallelism();
const START = 'events off\ntap Panel_privacy_policy/Button_ok\ntap Button_start\nwait for Loading\nwait for no Loading\nwait 1\n';

/** Calls `work` for each entry of the list, as many at a time as JOBS says. */
const each = (list, work) => {
  const left = [...list];
  return Promise.all(Array.from({ length: JOBS }, async () => { while (left.length) await work(left.shift()); }));
};
const middle = (plays, by) => plays.sort((a, b) => a[by] - b[by])[plays.length >> 1];

async function play(seed, lines) {
  const data = fs.mkdtempSync(path.join(os.tmpdir(), 'score-')), script = path.join(data, 'script.txt');
  fs.writeFileSync(script, START + lines);
  // The game's failure is ignored: grades may be lost by their old goals, which the new scores replace.
  const printed = await new Promise(done =>
    execFile(process.argv[2], ['--headless', '--seed', seed, '--data', data, '--script', script], (error, out) => done(out)));
  fs.rmSync(data, { recursive: true });
  return [...printed.matchAll(/^(\d+)-(\d+) +grade (\d): \w+ +(\d+) of .*pays +(\d+).*/gm)]
    .map(([line, kitchen, level, grade, score, pay]) => ({ line, kitchen: +kitchen, level: +level, grade: +grade, score: +score, pay: +pay }));
}

const chapterOf = async name => (await import(`../content/kitchens/${name}.mjs`)).default.chapter;

async function score(name) {
  const chapter = await chapterOf(name), tries = [];
  for (const seed of SEEDS)
    for (const one of await play(seed, `prove kitchen ${chapter}\n`)) {
      if (one.line.includes('broke')) console.log(`seed ${seed}: ${one.line}`);
      ((tries[one.level - 1] ??= [])[one.grade - 1] ??= []).push(one);
    }
  scores[chapter] = tries.map((grades, i) => grades.map((plays, j) => {
    const { score, pay } = middle(plays, 'score'), { steady } = scores[chapter]?.[i][j] ?? {};
    return { score, pay, sure: plays[1].score, ...steady && { steady } };
  }));
}

async function scoreCampaign() {
  const tries = {}, chapters = await Promise.all(NAMED.map(chapterOf));
  await each(SEEDS, async seed => {
    const seen = new Set();  // only the first try of each grade counts: later ones are eased
    for (const one of await play(seed, 'play campaign 1000 1.5 again\n')) {
      if (!chapters.includes(one.kitchen)) continue;
      const key = `${one.kitchen}/${one.level}/${one.grade}`;
      if (!seen.has(key)) (tries[key] ??= []).push(one);
      seen.add(key);
    }
  });
  for (const [key, plays] of Object.entries(tries)) {
    const [kitchen, level, grade] = key.split('/'), scored = scores[kitchen]?.[level - 1][grade - 1];
    if (scored) scored.steady = middle(plays, 'score').score;
  }
}

await each(NAMED, score);
await scoreCampaign();
const block = ([chapter, levels]) => `"${chapter}": [\n${levels.map(grades => `  ${JSON.stringify(grades)}`).join(',\n')}\n]`;
fs.writeFileSync(file, `{${Object.entries(scores).map(block).join(', ')}}\n`);
