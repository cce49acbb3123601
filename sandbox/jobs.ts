import { train } from './assistant/train';
import { importFile } from './imports/importSheet';
import type { Work } from './kit/workshop';
import { exportReport } from './reports/exportReport';

/** What the platform does in its own time, by kind of job. */
export const WORK: Work = {
  export: exportReport,
  import: importFile,
  training: train,
};
