import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join, normalize, sep } from 'node:path';
import { FILE_EXTENSIONS, type FileTypeCategory } from '../../src/data/fileExtensions';
import { mapFile } from '../maps/mapFiles';
import { medalPicture } from '../wardrobe/medals';
import { avatarPicture } from '../wardrobe/pictures';
import { documentOf } from '../world/readerCopies';
import type { World } from '../world/world';
import type { Clock } from './clock';
import { zip } from './zip';

export interface StoredFile {
  type: string;
  bytes: Uint8Array;
}

const TYPES: Record<string, string> = {
  css: 'text/css; charset=utf-8',
  gif: 'image/gif',
  html: 'text/html; charset=utf-8',
  ico: 'image/x-icon',
  jpeg: 'image/jpeg',
  jpg: 'image/jpeg',
  js: 'text/javascript; charset=utf-8',
  json: 'application/json; charset=utf-8',
  mp3: 'audio/mpeg',
  mp4: 'video/mp4',
  pdf: 'application/pdf',
  png: 'image/png',
  svg: 'image/svg+xml',
  txt: 'text/plain; charset=utf-8',
  wav: 'audio/wav',
  webm: 'video/webm',
  woff2: 'font/woff2',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  xml: 'application/xml',
  zip: 'application/zip',
};

const ANY_TYPE = 'application/octet-stream';

const extensionOf = (path: string) => path.slice(path.lastIndexOf('.') + 1).toLowerCase();

export const typeOf = (path: string) => TYPES[extensionOf(path)] ?? ANY_TYPE;

/** Kinds of files that learners hand in. None of them can run scripts. */
const HANDED_IN = Object.values<FileTypeCategory>(FILE_EXTENSIONS)
  .filter(({ isAcitivityUpload }) => isAcitivityUpload)
  .flatMap(({ extensions }) => extensions);

/**
 * Type for a file from people who may not store pages or scripts. Files that could run get a type that
 * browsers only download.
 */
export const safeTypeOf = (path: string) => (HANDED_IN.includes(extensionOf(path)) ? typeOf(path) : ANY_TYPE);

/**
 * Recognises SVG files by their content, because the demo pictures in `assets`, and uploaded copies of them,
 * are SVG files even if requests name them `.png` or `.jpg`.
 */
const isDrawing = (bytes: Uint8Array) => Buffer.from(bytes.subarray(0, 4)).toString() === '<svg';

const ASSETS = join(import.meta.dirname, '../assets');
/**
 * File endings to try in `assets`, because requests name pictures as `.jpg` or `.png`, and style sheets
 * without an ending.
 */
const STAND_INS = ['', '.svg', '.css'];

/** Reads a file from `assets`. */
function readAsset(path: string): StoredFile | undefined {
  const file = normalize(join(ASSETS, path));
  if (!file.startsWith(ASSETS + sep)) return;
  for (const ending of STAND_INS) {
    if (statSync(file + ending, { throwIfNoEntry: false })?.isFile()) {
      return { type: typeOf(file + ending), bytes: readFileSync(file + ending) };
    }
  }
}

/** Reads the default version of a file in a company's `custom` folder. */
const readFirstFile = (path: string) => readAsset(path.replace(/^[^/]+(?=\/custom\/)/, '_base'));

/** Pictures of avatar items and medals, which are drawn on request. */
function readDrawing(path: string): StoredFile | undefined {
  const picture = avatarPicture(path) ?? medalPicture(path);
  return picture ? { type: TYPES.svg!, bytes: Buffer.from(picture) } : undefined;
}

/** Paths at which courses look for pages of the application, each with the folder of the built page. */
const COURSE_PAGES: [place: RegExp, folder: string][] = [
  [/^_system\/components\/courseWindow\/(.+)$/, 'CourseWindow'],
  [/^[^/]+\/cursos\/scorm-[^/]+\/(scormplayer\.html|OrvaneScormPlayer\/[^/]+)$/, 'OrvaneScormPlayer'],
];

/** The platform's file store: files from `assets/`, which uploads can replace. */
export class FileStore {
  private readonly uploaded = new Map<string, Uint8Array>();

  constructor(
    private readonly world: World,
    private readonly clock: Clock,
    /** Folder for uploads. Without it, uploads are kept in memory. */
    private readonly folder?: string,
    /** Folder of the built pages in which courses and maps run. */
    private readonly site?: string,
  ) {}

  read(path: string): StoredFile | undefined {
    const document = documentOf(this.world.instances, path);
    if (document) return this.read(document);
    const upload = this.world.uploads[path];
    const bytes = upload && this.readUpload(path);
    if (bytes) return { type: upload.type, bytes };
    return (
      this.readCoursePage(path) ??
      readAsset(path) ??
      readFirstFile(path) ??
      readDrawing(path) ??
      this.readMapFile(path) ??
      this.readPackage(path)
    );
  }

  /** Reads a file from the application's built pages. */
  readOwnPage(path: string): StoredFile | undefined {
    if (!this.site) return;
    const file = normalize(join(this.site, path));
    if (!file.startsWith(normalize(this.site) + sep) || !existsSync(file)) return;
    return { type: typeOf(file), bytes: readFileSync(file) };
  }

  private readCoursePage(path: string): StoredFile | undefined {
    for (const [place, folder] of COURSE_PAGES) {
      const [, name] = path.match(place) ?? [];
      if (name) return this.readOwnPage(`components/${folder}/${name}`);
    }
  }

  private readMapFile(path: string): StoredFile | undefined {
    const found = mapFile(path, (drawing) => readAsset(drawing)!.bytes);
    if (typeof found === 'string') return this.readOwnPage(found);
    return found && { type: isDrawing(found) ? TYPES.svg! : typeOf(path), bytes: found };
  }

  /** All files below a folder, named by their path from there. */
  filesBelow(folder: string, path = ''): { name: string; bytes: Uint8Array }[] {
    const { files, folders } = this.list(folder + path);
    return [
      ...files.map((name) => ({
        name: `${path}/${name}`.slice(1),
        bytes: this.read(`${folder}${path}/${name}`)?.bytes ?? new Uint8Array(),
      })),
      ...folders.flatMap((name) => this.filesBelow(folder, `${path}/${name}`)),
    ];
  }

  /** Packages of courses and themes are stored unpacked, but requested as ZIP files. */
  private readPackage(path: string): StoredFile | undefined {
    const [, folder] =
      path.match(/^(.+\/scormpackage)\.zip$/) ?? path.match(/^(_system\/themes\/[^/]+)\/tema\.zip$/) ?? [];
    const entries = folder ? this.filesBelow(folder) : [];
    return entries.length ? { type: TYPES.zip!, bytes: zip(entries) } : undefined;
  }

  save(path: string, bytes: Uint8Array, type = isDrawing(bytes) ? TYPES.svg! : typeOf(path)) {
    this.world.uploads[path] = { type, size: bytes.length, saved_at: this.clock.now().toISOString() };
    if (!this.folder) {
      this.uploaded.set(path, bytes);
      return;
    }
    mkdirSync(this.folder, { recursive: true });
    writeFileSync(this.diskPath(path), bytes);
  }

  /** Names of the files and folders in a folder, without deeper levels. */
  list(folder: string): { files: string[]; folders: string[] } {
    const shipped = join(ASSETS, normalize(folder));
    const below =
      shipped.startsWith(ASSETS + sep) && statSync(shipped, { throwIfNoEntry: false })?.isDirectory()
        ? readdirSync(shipped, { withFileTypes: true }).map((entry) =>
            entry.isDirectory() ? `${entry.name}/` : entry.name.replace(/\.(png|jpe?g)\.svg$/, '.$1'),
          )
        : [];
    const uploaded = Object.keys(this.world.uploads)
      .filter((path) => path.startsWith(`${folder}/`))
      .map((path) => path.slice(folder.length + 1).replace(/\/.*/, '/'));
    // Every company has a `custom` folder, even if nothing was uploaded to it.
    const first = folder.includes('/') ? [] : ['custom/'];
    const names = [...new Set([...first, ...below, ...uploaded])].sort();
    return {
      files: names.filter((name) => !name.endsWith('/')),
      folders: names.filter((name) => name.endsWith('/')).map((name) => name.slice(0, -1)),
    };
  }

  remove(path: string): boolean {
    if (!this.world.uploads[path]) return false;
    delete this.world.uploads[path];
    this.uploaded.delete(path);
    if (this.folder) rmSync(this.diskPath(path), { force: true });
    return true;
  }

  private readUpload(path: string): Uint8Array | undefined {
    if (!this.folder) return this.uploaded.get(path);
    return existsSync(this.diskPath(path)) ? readFileSync(this.diskPath(path)) : undefined;
  }

  /** File names on disk are hashes, so that no path can lead out of the folder. */
  private diskPath(path: string) {
    return join(this.folder ?? '', createHash('sha256').update(path).digest('hex'));
  }
}
