#!/usr/bin/env node
// The other end of the developer's assistant: sends a folder into a running game whenever a file in it changes.
//     tools/assistant.mjs FOLDER [PORT]
// The game is started with --dev, and connects from its developer menu to this machine's name and the port. Each file
// takes the place of the game's file of the same name, such as "layout/develop/menus.json" or "data/string_en.json";
// a file in "data", "ani" or "ui" also when the game leaves out that folder's name. A "share_record.json" or
// "ostrel_record.json" in the folder itself takes the place of the player's save.
import fs from 'node:fs';
import http from 'node:http';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { install } from './npm.mjs';
import { zip } from './zip.mjs';

const [folder, port = '8123'] = process.argv.slice(2);
if (!folder || !fs.existsSync(folder)) {
  console.error('usage: tools/assistant.mjs FOLDER [PORT]');
  process.exit(1);
}
const TOOLS = path.dirname(fileURLToPath(import.meta.url));
if (!fs.existsSync(path.join(TOOLS, 'node_modules/ws'))) await install(TOOLS);
const { WebSocketServer } = await import('ws');

const BUNDLE = 'bundle.zip', LOOKS_EVERY_MS = 300;

const files = (dir = '') => fs.readdirSync(path.join(folder, dir), { withFileTypes: true })
  .flatMap(entry => entry.isDirectory() ? files(path.join(dir, entry.name)) : path.join(dir, entry.name));
const pack = () => zip(files().sort().map(name => [name, fs.readFileSync(path.join(folder, name))]));

// A text that isn't JSON counts as an empty request.
const requestIn = text => {
  try {
    return Object(JSON.parse(text));
  } catch {
    return {};
  }
};
const answerTo = request => ({ value: { cmd: String(request.cmd), heard: String(request.value) } });

const server = http.createServer((request, answer) => {
  console.log(request.method, request.url);
  if (request.method === 'POST' && request.url === '/') {
    const pieces = [];
    request.on('data', piece => pieces.push(piece));
    request.on('end', () => {
      const text = Buffer.concat(pieces).toString();
      console.log('request', text);
      answer.end(JSON.stringify(answerTo(requestIn(text))));
    });
  } else if (request.method === 'GET' && request.url === `/${BUNDLE}`) {
    answer.end(pack());
  } else {
    answer.writeHead(404).end();
  }
});

const games = new WebSocketServer({ server });
games.on('connection', game => {
  console.log('connected');
  game.on('close', () => console.log('disconnected'));
  game.on('message', message => {
    console.log('request', message.toString());
    const request = requestIn(message);
    if ('session' in request) game.send(JSON.stringify({ session: request.session, ...answerTo(request) }));
  });
});

// The names, dates and sizes of all files, to see a change: not every version of node can watch a folder with its
// subfolders.
const look = () => {
  try {
    return files().sort().map(name => {
      const { mtimeMs, size } = fs.statSync(path.join(folder, name));
      return `${name} ${mtimeMs} ${size}`;
    }).join('\n');
  } catch {
    return seen;                                     // a file went while it was looked at
  }
};
let seen = '', pushed = '';
seen = pushed = look();
setInterval(() => {
  const now = look(), settled = now === seen;        // editors write a file in several steps
  seen = now;
  if (!settled || now === pushed) return;
  pushed = now;
  console.log(`pushed to ${games.clients.size}`);
  for (const game of games.clients) game.send(JSON.stringify({ cmd: 'ws:force-update', params: { file: BUNDLE } }));
}, LOOKS_EVERY_MS);

server.listen(Number(port), () => console.log(`listening on ${server.address().port}`));
