// Draws SVG files with rsvg-convert, on half of the cores: the compiler works on the others, and where processes
// start slowly, more of them would only wait for each other. Shells start rsvg-convert: a start from here would copy
// this process's memory map, which takes longer than most drawings.
import { spawn } from 'node:child_process';
import { cpus } from 'node:os';
import { createInterface } from 'node:readline';

const LOOP = 'while read -r scale file; do rsvg-convert --unlimited -z "$scale" -o "$file.png" "$file.svg"; echo $?; done';
// Each drawing keeps to one thread, and to the memory that it has.
const THRIFTY = {
  RAYON_NUM_THREADS: '1',
  GLIBC_TUNABLES: ['hugetlb=1', `top_pad=${2 ** 25}`, `mmap_threshold=${2 ** 30}`, `trim_threshold=${2 ** 32}`]
    .map(each => `glibc.malloc.${each}`).join(':'),
};

export class Drawers {
  constructor(env = process.env) {
    this.all = Array.from({ length: Math.ceil(cpus().length / 2) }, () => {
      const shell = spawn('sh', ['-c', LOOP], { env: { ...env, ...THRIFTY }, stdio: ['pipe', 'pipe', 'inherit'] });
      return { shell, answers: createInterface({ input: shell.stdout })[Symbol.asyncIterator]() };
    });
    this.free = [...this.all];
    this.waiting = [];
  }

  /** Makes FILE.png of FILE.svg; `scale` is its pixel density. */
  async draw(file, scale) {
    const one = this.free.pop() ?? await new Promise(done => this.waiting.push(done));
    one.shell.stdin.write(`${scale} ${file}\n`);
    const { value } = await one.answers.next();
    const next = this.waiting.shift();
    next ? next(one) : this.free.push(one);
    if (value !== '0') throw Error(`rsvg-convert fails on ${file}.svg`);
  }

  close() {
    for (const { shell } of this.all) shell.stdin.end();
  }
}
