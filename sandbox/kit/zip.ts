/*
 * Builds a ZIP file in memory. Each file is compressed and placed behind its header, the directory
 * follows, and a closing record tells where the directory starts. The running offset links the
 * parts: it is noted for a file before that file's length is added.
 */
import { crc32, deflateRawSync } from 'node:zlib';

interface Entry {
  name: string;
  bytes: Uint8Array;
}

/** Flag for file names in UTF-8. */
const UTF8_NAMES = 0x0800;
const DEFLATED = 8;
const VERSION = 20;
/** 1 January 1980, the earliest date that ZIP files can hold. */
const DATE = 0x21;

/** Fields that a file's header and its directory entry share. */
function describe({ name, bytes }: Entry, packed: Buffer): Buffer {
  // The time at byte 6 and the length of extra fields at byte 24 stay zero.
  const fields = Buffer.alloc(26);
  fields.writeUInt16LE(VERSION, 0);
  fields.writeUInt16LE(UTF8_NAMES, 2);
  fields.writeUInt16LE(DEFLATED, 4);
  fields.writeUInt16LE(DATE, 8);
  fields.writeUInt32LE(crc32(bytes), 10);
  fields.writeUInt32LE(packed.length, 14);
  fields.writeUInt32LE(bytes.length, 18);
  // Counts bytes, not letters: `ã` takes two.
  fields.writeUInt16LE(Buffer.byteLength(name), 22);
  return fields;
}

export function zip(entries: Entry[]): Buffer {
  const files: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;
  for (const entry of entries) {
    const name = Buffer.from(entry.name);
    const packed = deflateRawSync(entry.bytes);
    const description = describe(entry, packed);
    const file = Buffer.concat([Buffer.from('PK\x03\x04'), description, name, packed]);
    // Comment length, disk number and attributes stay zero before the offset.
    const place = Buffer.alloc(14);
    place.writeUInt32LE(offset, 10);
    const version = Buffer.from([VERSION, 0]);
    directory.push(Buffer.concat([Buffer.from('PK\x01\x02'), version, description, place, name]));
    files.push(file);
    offset += file.length;
  }

  const end = Buffer.alloc(22);
  end.write('PK\x05\x06', 'latin1');
  // The count appears twice, for this disk and for the whole archive.
  end.writeUInt16LE(entries.length, 8);
  end.writeUInt16LE(entries.length, 10);
  end.writeUInt32LE(Buffer.concat(directory).length, 12);
  end.writeUInt32LE(offset, 16);
  return Buffer.concat([...files, ...directory, end]);
}
