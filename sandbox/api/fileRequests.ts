import { MISSING_FILE } from '../files';
import { type Call, Created, type Family } from '../kit/family';
import { safeTypeOf } from '../kit/fileStore';
import { pdf } from '../kit/pdf';
import { refuse } from '../kit/refusal';
import { unpacked } from '../kit/unpacked';
import { zip } from '../kit/zip';
import type { Instance } from '../world/instance';
import type { Right } from '../world/permissions';
import { hasRight } from '../world/rights';

const OWN_STORE = '{origin}/files/';

/** Path of a file in the company's file store. Refuses addresses of other sites. */
function pathOf(address: string | null): string {
  if (!address?.startsWith(OWN_STORE)) throw refuse(403, 'Só arquivos desta plataforma podem ser lidos.');
  return decodeURIComponent(address.slice(OWN_STORE.length).split(/[?#]/)[0] ?? '');
}

interface ZipEntry {
  userName: string;
  fileUrl: string;
  originName: string;
}

/** Path of a folder below the company's own. Refuses paths that lead out of it. */
function folderOf({ customer_id }: Instance, path: string | null): string {
  const parts = (path ?? '').split(/[\\/]+/).filter((part) => part && part !== '.');
  if (parts.includes('..')) throw refuse(400, 'Esta pasta não existe.');
  if (parts[0] === customer_id) parts.shift();
  return [customer_id, ...parts].join('/');
}

/** Refuses file names that lead to another folder. */
function plainName(name: string): string {
  if (!name || /[\\/]/.test(name) || name === '..')
    throw refuse(400, 'Este nome de arquivo não é permitido.');
  return name;
}

interface Upload {
  file: File;
  filename?: string;
  extensions?: string;
  unzip?: string;
}

/**
 * With one of these rights, people may overwrite files, and upload web pages and archives to unpack.
 * Everybody else may only add single files that can't run scripts.
 */
const KEEPERS = [
  'GameManagement',
  'ActivityManagement',
  'AchievementManagement',
  'CertificateManagement',
  'ItemStoreManagement',
  'MyAppsManagement',
  'NotificationManagement',
  'ConfigurationManagement',
] as const;

/**
 * Files that are part of everybody's pages, with the screens that edit them. Only people with access to one
 * of these screens may change the file, whatever the letter case of its name.
 */
const EDITED_ON: Record<string, Right[]> = {
  'custom/custom.css': ['instance/edit'],
  'custom/custom-vyx.css': ['instance/edit'],
  'custom/customjs-vyx.txt': ['instance/edit', 'integrateEmbbeded'],
};

function refuseOthers({ instance, person }: Call, path: string) {
  const screens = EDITED_ON[path.slice(instance.customer_id.length + 1).toLowerCase()];
  if (screens && !screens.some((screen) => hasRight(instance, person, screen)))
    throw refuse(403, 'Este arquivo só muda nas configurações da plataforma.');
  return screens !== undefined;
}

const stored = {
  'GET /api/:customerId/filemanager': ({ instance, files, query }: Call) => {
    const folder = folderOf(instance, query.get('path'));
    const found = files.list(folder);
    const results = [
      ...found.folders.map((name) => ({ path: `${folder}/${name}`, filename: '' })),
      ...found.files.map((filename) => ({ path: folder, filename })),
    ];
    return { count: results.length, results };
  },
  'DELETE /api/:customerId/filemanager/deleteFile': (call: Call) => {
    const { instance, files, query } = call;
    const path = `${folderOf(instance, query.get('path'))}/${plainName(query.get('fileName') ?? '')}`;
    refuseOthers(call, path);
    return { deleted: files.remove(path) };
  },
};

/** Sends files of the file store to pages that can't read the store directly. */
export const fileRequests: Family = {
  visitors: {
    'GET /api/filemanagerurl/geturl': ({ files, query }) => {
      const { type, bytes } = files.read(pathOf(query.get('url'))) ?? MISSING_FILE;
      return new Response(bytes as BodyInit, {
        headers: {
          'content-type': type,
          'content-length': String(bytes.length),
          // Makes browsers download the file. Uploaded pages would otherwise run on the API's own site.
          'content-disposition': 'attachment',
        },
      });
    },
  },

  people: {
    'POST /api/filemanagerurl/getzipfiles': ({ files, body }) => {
      const entries = body<ZipEntry[]>().flatMap(({ userName, fileUrl, originName }) => {
        const file = files.read(pathOf(fileUrl));
        return file ? [{ name: `${userName}/${originName}`, bytes: file.bytes }] : [];
      });
      return new Response(zip(entries) as BodyInit, { headers: { 'content-type': 'application/zip' } });
    },

    'POST /api/:customerId/filemanager': async (call) => {
      const { instance, person, files, query, body } = call;
      const { file, filename = file.name, extensions, unzip } = body<Upload>();
      const accepted = extensions?.split(',').filter(Boolean) ?? [];
      const extension = filename.slice(filename.lastIndexOf('.') + 1).toLowerCase();
      if (accepted.length && !accepted.includes(extension)) throw refuse(400, 'Este formato não é aceito.');
      const folder = folderOf(instance, query.get('path'));
      const isKeeper = KEEPERS.some((right) => hasRight(instance, person, right));
      const keep = (name: string, bytes: Uint8Array) => {
        const path = `${folder}/${name}`;
        if (!refuseOthers(call, path) && !isKeeper && files.read(path))
          throw refuse(403, 'Já existe um arquivo com este nome.');
        files.save(path, bytes, isKeeper ? undefined : safeTypeOf(path));
      };
      const contents = isKeeper && unzip === 'true' ? await unpacked(file) : [];
      keep(plainName(filename), new Uint8Array(await file.arrayBuffer()));
      for (const { name, bytes } of contents) keep(name, bytes);
      return new Created({ filename });
    },

    'POST /sls/files/compressFiles': async ({ body }) => new Response(body<{ file: File }>().file),

    'POST /sls/files/:extension/to/pdf': ({ body }) => {
      const { name } = body<{ File: File }>().File;
      const bytes = Buffer.from(pdf([name, 'Convertido para PDF']));
      return {
        Files: [{ FileName: `${name.replace(/\.[^.]*$/, '')}.pdf`, FileData: bytes.toString('base64') }],
      };
    },
  },

  editors: {
    ...Object.fromEntries(KEEPERS.map((right) => [right, stored])),
    'activity/edit': {
      'POST /api/:customerId/fileManager/purgeCache': ({ instance, body }) => {
        for (const address of body<string[]>()) delete instance.reader_copies[address];
      },
    },
  },
};
