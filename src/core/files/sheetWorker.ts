import { type SheetRow, sheetFile } from './sheetFile';

const rows: SheetRow[] = [];

/** Takes the rows part by part, and after the last one answers with the file, or with why there is none. */
self.onmessage = async ({ data }: MessageEvent<SheetRow[] | null>) => {
  if (data) {
    rows.push(...data);
    return;
  }
  self.postMessage(await sheetFile(rows).catch(String));
};
