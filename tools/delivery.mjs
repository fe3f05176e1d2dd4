// Splits the game's content as content/delivery.json says: a slim package for each way of delivery, and what
// the content servers hand out. content/README.md describes the list and the folders.
//
// Packages are hard links, and an archive is written again only when one of its files has changed.
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { zip } from './zip.mjs';

// Goes along with every picture: most are made from drawings of the emoji package.
const DRAWINGS_LICENCE = 'licences/fluent-emoji.txt';

const md5 = bytes => createHash('md5').update(bytes).digest('hex');
const statOf = file => fs.statSync(file, { throwIfNoEntry: false });
const fault = text => { throw Error(`content/delivery.json: ${text}`); };

/** The folder that is being made. At the end, close() deletes what this run didn't ask for. */
class Output {
  constructor(root) {
    this.root = root;
    this.wanted = new Set();
    this.memory = path.join(root, '.known.json');
    this.known = fs.existsSync(this.memory) ? JSON.parse(fs.readFileSync(this.memory)) : {};
    this.knownNow = {};
  }

  /** What `find` returned the last time, if `stamp` is still the same and `holds` agrees; else asks `find` again. */
  recall(key, stamp, find, holds = () => true) {
    const old = this.knownNow[key] ?? this.known[key];
    this.knownNow[key] = old?.stamp === stamp && holds() ? old : { stamp, value: find() };
    return this.knownNow[key].value;
  }

  want(name) {
    this.wanted.add(name);
    return path.join(this.root, name);
  }

  // A running game never sees half a file.
  replace(file, make) {
    const fresh = path.join(path.dirname(file), `.${process.pid}-${path.basename(file)}`);
    fs.mkdirSync(path.dirname(file), { recursive: true });
    make(fresh);
    fs.renameSync(fresh, file);
  }

  link(name, { file, ino }) {
    const to = this.want(name);
    if (statOf(to)?.ino !== ino) this.replace(to, fresh => fs.linkSync(file, fresh));
  }

  write(name, text) {
    const to = this.want(name);
    if (!statOf(to) || fs.readFileSync(to, 'utf8') !== text) this.replace(to, fresh => fs.writeFileSync(fresh, text));
  }

  /** Writes the archive of `entries()`, unless an equal `stamp` says that it is there; returns its size and digest. */
  archive(name, stamp, entries) {
    const to = this.want(name);
    return this.recall(name, stamp, () => {
      const bytes = zip(entries());
      this.replace(to, fresh => fs.writeFileSync(fresh, bytes));
      return { size: bytes.length, md5: md5(bytes) };
    }, () => statOf(to));
  }

  close(present) {
    for (const old of present) if (!this.wanted.has(old)) fs.rmSync(path.join(this.root, old));
    this.replace(this.memory, fresh => fs.writeFileSync(fresh, JSON.stringify(this.knownNow)));
  }
}

/** `filesIn(folder)` lists all files below a folder. */
export function deliver(list, content, root, filesIn) {
  const out = new Output(root);
  const sources = new Map(filesIn(content).map(name => [name, { file: path.join(content, name), ...statOf(path.join(content, name)) }]));

  // A picture for large screens goes where its small one goes.
  const matching = patterns => patterns.flatMap(pattern => {
    const form = RegExp(`^(${pattern})$`), names = [...sources.keys()].filter(name => form.test(name.replace('@2x', '')));
    return names.length ? names : fault(`no file is called ${pattern}`);
  });
  const parts = new Map(Object.entries(list.parts).map(([part, patterns]) => [part, matching(patterns)]));
  const alsoInPackage = new Set(matching(list.alsoInPackage));

  /** { path: { md5, size } } of the parts' files. */
  function filesOf(names) {
    const listed = names.flatMap(part => parts.get(part) ?? fault(`there is no part "${part}"`));
    if (listed.some(name => name.endsWith('.png'))) listed.push(DRAWINGS_LICENCE);
    return Object.fromEntries(listed.sort().map(name => {
      const { file, ino, size, mtimeMs } = sources.get(name);
      return [name, { md5: out.recall(`content/${name}`, `${ino} ${size} ${mtimeMs}`, () => md5(fs.readFileSync(file))), size }];
    }));
  }
  const entriesOf = (files, folder = '') => Object.keys(files).map(name => [folder + name, fs.readFileSync(sources.get(name).file)]);

  function slimPackage(way, deliveries) {
    const delivered = new Set(deliveries.flatMap(({ files }) => Object.keys(files)));
    for (const [name, source] of sources) if (!delivered.has(name) || alsoInPackage.has(name)) out.link(`${way}/${name}`, source);
  }

  function bundle({ parts, ...said }) {
    const files = filesOf(parts), sum_md5 = md5(JSON.stringify(files)), remote = `server/${list.manifest.channel}`;
    const record = { isSilent: false, isCompress: true, isRetain: false, priority: 0, params: '{}', dependOn: '{}', ...said, md5: '', sum_md5, files };
    for (const id of record.dependOn.match(/\d+/g) ?? [])
      if (!list.bundles.some(other => other.id === +id)) fault(`bundle ${record.id} depends on ${id}, which isn't listed`);
    if (!record.isCompress) {
      for (const name of Object.keys(files)) out.link(`${remote}/${name}`, sources.get(name));
      return { ...record, size: Object.values(files).reduce((sum, file) => sum + file.size, 0) };
    }
    // The record inside can't know the archive's own digest.
    const text = JSON.stringify(record);
    return { ...record, ...out.archive(`${remote}/bundle_${record.id}_${sum_md5}.zip`, md5(text), () => [...entriesOf(files), [`bundle_${record.id}.json`, Buffer.from(text)]]) };
  }

  const bundles = list.bundles.map(bundle);
  slimPackage('bundles', bundles);
  out.write('bundles/data/manifest.json', JSON.stringify({ ...list.manifest, bundles: Object.fromEntries(bundles.map(entry => [entry.id, entry])) }));

  for (const way of ['packs', 'hot']) {
    const index = Object.fromEntries(Object.entries(list[way]).map(([name, parts]) => {
      const files = filesOf(parts);
      return [name, { ...out.archive(`server/${way}/${name}.zip`, md5(JSON.stringify(files)), () => entriesOf(files, 'assets/')), files }];
    }));
    slimPackage(way, Object.values(index));
    out.write(`server/${way}/index.json`, JSON.stringify(index));
  }

  out.write('server/index.html', '<html></html>\n');
  out.close(filesIn(root));
}
