#!/usr/bin/env node
// Turns a level table into its binary form, which the game loads several times faster:
//     node tools/level-binary.mjs content/data/level_tbl.json level_tbl.bin
// The game tells the two apart by their first bytes, so either may have any name.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const SCHEMA = path.join(path.dirname(fileURLToPath(import.meta.url)), 'level-schema.fbs');
const fields = new Map([...fs.readFileSync(SCHEMA, 'utf8').match(/table Level \{([^}]*)\}/)[1]
  .matchAll(/(\w+): ([^;]+);/g)].map(([, name, type]) => [name, type]));

// Reads the cells as the game does: lists are "{1,2}" or "[{1}.{}.{2}]", and what is no number counts as 0.
const items = (text, end) => { const inner = text.slice(1).split(end)[0]; return inner ? inner : null; };
const whole = text => Math.trunc(parseFloat(text)) || 0;
const list = (text, number) => text[0] === '{' ? items(text, '}')?.split(',').map(number) ?? [] : [];
const value = {
  int: cell => Math.trunc(cell),
  '[int]': cell => list(cell, whole),
  '[float]': cell => list(cell, text => parseFloat(text) || 0),
  '[Ids]': cell => cell[0] === '[' ? items(cell, ']')?.split('.').map(text => list(text, whole)).map(ids => ids.length ? { ids } : {}) ?? [] : [],
};

const [from, to] = process.argv.slice(2);
if (!to) {
  console.error('usage: level-binary.mjs FROM.json TO.bin');
  process.exit(2);
}
const levels = JSON.parse(fs.readFileSync(from)).map(row => Object.fromEntries(Object.entries(row).map(([key, cell]) => {
  if (!fields.has(key)) throw Error(`${from}: level ${row.ID}: the schema lacks "${key}"`);
  return [key, value[fields.get(key)](cell)];
})));

const work = fs.mkdtempSync(path.join(os.tmpdir(), 'levels-'));
try {
  fs.writeFileSync(path.join(work, 'levels.json'), JSON.stringify({ levels }));
  execFileSync('flatc', ['--binary', '--no-warnings', '-o', work, SCHEMA, path.join(work, 'levels.json')], { stdio: ['ignore', 'inherit', 'inherit'] });
  fs.copyFileSync(path.join(work, 'levels.bin'), to);
} finally {
  fs.rmSync(work, { recursive: true });
}
