// A thread of compose.mjs: packs pictures anew for quick decoding, each from one file to another.
import { readFileSync, writeFileSync } from 'node:fs';
import { parentPort } from 'node:worker_threads';
import { quickPng } from './people/png.mjs';

parentPort.on('message', ({ from, to }) => {
  writeFileSync(to, quickPng(readFileSync(from)));
  parentPort.postMessage(to);
});
