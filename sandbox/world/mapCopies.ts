import type { FileStore } from '../kit/fileStore';
import type { Track } from './tracks';

/** Files of a map. The file store doesn't list those of demo maps. */
const MAP_FILES = ['index.html', 'data.js', 'style.css', 'custom-track.css', 'track.js'];

/**
 * Gives the maps of a copied environment folders of their own, where links between its tracks lead to the
 * copies. `copies` has the order of `originals`.
 */
export function copyMaps(files: FileStore, originals: Track[], copies: Track[]) {
  const newIds = new Map<string, number>(
    originals.flatMap(({ record }, index) => {
      const { track_id, competition_id } = copies[index]!.record;
      return [
        [`trackId ${record.track_id}`, track_id],
        [`competitionId ${record.competition_id}`, competition_id],
      ];
    }),
  );
  const withNewIds = (text: string) =>
    text.replace(/"(trackId|competitionId)":\s*"?(\d+)"?/g, (link, name, id) => {
      const newId = newIds.get(`${name} ${id}`);
      return newId ? `"${name}":"${newId}"` : link;
    });

  for (const { record } of copies) {
    const [, folder, page] = record.file?.match(/\/files\/(.+\/trilhas\/trilha\d+)\/([^/]+)$/) ?? [];
    const script = folder && files.read(`${folder}/data.js`);
    if (!script) continue;
    const own = folder.replace(/\d+$/, String(record.track_id));
    for (const name of new Set([...MAP_FILES, ...files.filesBelow(folder).map((file) => file.name)])) {
      const file = files.read(`${folder}/${name}`);
      if (file) files.save(`${own}/${name}`, file.bytes, file.type);
    }
    files.save(`${own}/data.js`, Buffer.from(withNewIds(Buffer.from(script.bytes).toString())));
    record.file = `{origin}/files/${own}/${page}`;
    if (record.json_data) record.json_data = withNewIds(String(record.json_data));
  }
}
