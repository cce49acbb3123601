import { MISSING_FILE } from '../files';
import type { Family } from '../kit/family';
import { refuse } from '../kit/refusal';
import { zip } from '../kit/zip';

const OWN_STORE = '{origin}/files/';

/** Path of a file in the sandbox's own store. Nothing else is fetched for anybody. */
function pathOf(address: string | null): string {
  if (!address?.startsWith(OWN_STORE)) throw refuse(403, 'Só arquivos desta plataforma podem ser lidos.');
  return decodeURIComponent(address.slice(OWN_STORE.length).split(/[?#]/)[0] ?? '');
}

interface ZipEntry {
  userName: string;
  fileUrl: string;
  originName: string;
}

/** Stored files handed on by the API, for pages that may not read the file store themselves. */
export const fileRequests: Family = {
  visitors: {
    'GET /api/filemanagerurl/geturl': ({ files, query }) => {
      const { type, bytes } = files.read(pathOf(query.get('url'))) ?? MISSING_FILE;
      return new Response(bytes as BodyInit, { headers: { 'content-type': type } });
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

    'DELETE /api/:customerId/filemanager/deleteFile': ({ instance, files, query }) => {
      const folder = query.get('path')?.replace(/^\/+|\/+$/g, '');
      return { deleted: files.remove(`${instance.customer_id}/${folder}/${query.get('fileName')}`) };
    },
  },
};
