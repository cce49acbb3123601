import { type SheetRow, sheetFile } from './sheetFile';

const rows: SheetRow[] = [];

/** Collects rows until null arrives. Then sends the file back, or an error message. */
self.onmessage = async ({ data }: MessageEvent<SheetRow[] | null>) => {
  if (data) {
    rows.push(...data);
    return;
  }
  self.postMessage(await sheetFile(rows).catch(String));
};
