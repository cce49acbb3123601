import { train } from './assistant/train';
import { importFile } from './imports/importSheet';
import type { Work } from './kit/workshop';
import { exportReport } from './reports/exportReport';

/** Functions that carry out each kind of background job. */
export const WORK: Work = {
  export: exportReport,
  import: importFile,
  training: train,
};
