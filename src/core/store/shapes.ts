import { asList, type OneOrMany, sameId } from '../legacy';
import { defineEntityAction, defineEntityShape } from './entities';

/** A text that the company can change, in one language. */
export interface LabelRecord {
  key: string;
  text: string;
}

/** Whether to offer an activity's file for download to the device. */
export interface InstallationDownloadEntry {
  attemptId: number;
  activityId: number;
  canDownload: boolean;
  /** true if the device has never had the file */
  firstTime: boolean;
  /** true if the file has changed since its download */
  needUpdate: boolean;
  /** address of the file */
  arquivo: string;
}

declare module './entityBodies' {
  interface EntityBodies {
    labels: { labels?: Record<string, LabelRecord> };
    installationDownload: ListBody<InstallationDownloadEntry>;
  }
}

interface LabelsAnswer {
  ROOT?: { LABELS?: { LABEL?: OneOrMany<LabelRecord> } };
}

// Labels are stored by key, because every text on every screen is looked up.
defineEntityShape('labels', {
  start: { labels: {} },
  read: (body) => ({
    labels: Object.fromEntries(
      asList((body as LabelsAnswer).ROOT?.LABELS?.LABEL).map((label) => [label.key, label]),
    ),
  }),
});

defineEntityShape('userRelated', { start: { result: {} } });
defineEntityShape('installationDownload', { start: { count: 0, results: [] } });

/** Marks an activity's files as downloaded and up to date. */
export const activityDownloaded = defineEntityAction(
  'installationDownload',
  'downloaded',
  (downloads, { activityId }: { activityId: string | number }) => ({
    ...downloads,
    results: downloads.results?.map((entry) =>
      sameId(entry.activityId, activityId) ? { ...entry, firstTime: false, needUpdate: false } : entry,
    ),
  }),
);
