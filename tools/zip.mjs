// Zip archives whose bytes depend on nothing but their entries.
import zlib from 'node:zlib';

const PACKED_ALREADY = /\.(png|mp3)$/;
const FIRST_DAY = 0x21;       // 1 January 1980
const CRC = Int32Array.from({ length: 256 }, (_, value) => {
  for (let bit = 0; bit < 8; bit++) value = value & 1 ? 0xedb88320 ^ value >>> 1 : value >>> 1;
  return value;
});

function crc32(bytes) {
  let crc = -1;
  for (let at = 0; at < bytes.length; at++) crc = CRC[(crc ^ bytes[at]) & 255] ^ crc >>> 8;
  return ~crc >>> 0;
}

const number = size => value => {
  const bytes = Buffer.alloc(size);
  bytes.writeUIntLE(value, 0, size);
  return bytes;
};
const u16 = number(2), u32 = number(4);

/** The archive of [name, bytes] pairs. */
export function zip(entries) {
  const body = [], directory = [];
  let offset = 0;
  for (const [text, bytes] of entries) {
    const name = Buffer.from(text), deflates = !PACKED_ALREADY.test(text), data = deflates ? zlib.deflateRawSync(bytes) : bytes;
    const facts = [u16(20), u16(0x800), u16(deflates ? 8 : 0), u16(0), u16(FIRST_DAY), u32(crc32(bytes)), u32(data.length), u32(bytes.length), u16(name.length), u16(0)];
    const entry = Buffer.concat([u32(0x04034b50), ...facts, name, data]);
    directory.push(u32(0x02014b50), u16(20), ...facts, Buffer.alloc(10), u32(offset), name);
    body.push(entry);
    offset += entry.length;
  }
  const list = Buffer.concat(directory);
  return Buffer.concat([...body, list, u32(0x06054b50), u32(0), u16(entries.length), u16(entries.length), u32(list.length), u32(offset), u16(0)]);
}
