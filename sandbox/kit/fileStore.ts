import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join, normalize, sep } from 'node:path';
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

export const typeOf = (path: string) =>
  TYPES[path.slice(path.lastIndexOf('.') + 1).toLowerCase()] ?? 'application/octet-stream';

/** The platform's own pictures are drawings, whatever they are called, and so are copies of them. */
const isDrawing = (bytes: Uint8Array) => Buffer.from(bytes.subarray(0, 4)).toString() === '<svg';

const ASSETS = join(import.meta.dirname, '../assets');
/** The platform's own pictures are asked for as `.jpg` or `.png` and its style sheets without an ending. */
const STAND_INS = ['', '.svg', '.css'];

/** A file that ships with the sandbox. */
function readAsset(path: string): StoredFile | undefined {
  const file = normalize(join(ASSETS, path));
  if (!file.startsWith(ASSETS + sep)) return;
  for (const ending of STAND_INS) {
    if (statSync(file + ending, { throwIfNoEntry: false })?.isFile()) {
      return { type: typeOf(file + ending), bytes: readFileSync(file + ending) };
    }
  }
}

/** What a company has in its folder until it puts something else there. */
const readFirstFile = (path: string) => readAsset(path.replace(/^[^/]+(?=\/custom\/)/, '_base'));

/** Pictures that the platform draws itself. */
function readDrawing(path: string): StoredFile | undefined {
  const picture = avatarPicture(path) ?? medalPicture(path);
  return picture ? { type: TYPES.svg!, bytes: Buffer.from(picture) } : undefined;
}

/** Copies of the application's course pages, by their places in the store: one for all, and one beside each demo course. */
const COURSE_PAGES: [place: RegExp, folder: string][] = [
  [/^_system\/components\/courseWindow\/(.+)$/, 'CourseWindow'],
  [/^[^/]+\/cursos\/scorm-[^/]+\/(scormplayer\.html|OrvaneScormPlayer\/[^/]+)$/, 'OrvaneScormPlayer'],
];

/** The platform's file store: what ships with the sandbox in `assets/`, and over it what was uploaded. */
export class FileStore {
  private readonly uploaded = new Map<string, Uint8Array>();

  constructor(
    private readonly world: World,
    private readonly clock: Clock,
    /** keeps uploads on disk; without it they live as long as the store */
    private readonly folder?: string,
    /** where the build has put the pages in which courses and maps run */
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

  /** A page that the application serves itself. */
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

  /** The files of a folder, by paths from there. */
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

  /** Packages of courses and themes lie unpacked in the store; they are fetched as archives. */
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

  /** What lies right in a folder: its files and folders by name. */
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
    const names = [...new Set([...below, ...uploaded])].sort();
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

  /** Names on disk are digests, so that no path can lead out of the folder. */
  private diskPath(path: string) {
    return join(this.folder ?? '', createHash('sha256').update(path).digest('hex'));
  }
}
