// Packs the picture FROM anew as TO, for compose.mjs, on a thread of its own.
import { readFileSync, writeFileSync } from 'node:fs';
import { workerData } from 'node:worker_threads';
import { quickPng } from './people/png.mjs';

writeFileSync(workerData.to, quickPng(readFileSync(workerData.from)));
