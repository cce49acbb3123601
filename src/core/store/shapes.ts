import { asList, type OneOrMany, sameId } from '../legacy';
import { defineEntityAction, defineEntityShape } from './entities';

/** A text of the instance, as the back end keeps it for one language. */
export interface LabelRecord {
  key: string;
  text: string;
}

/** Whether the device is offered the file of one activity. */
export interface InstallationDownloadEntry {
  attemptId: number;
  activityId: number;
  canDownload: boolean;
  /** it was never there */
  firstTime: boolean;
  /** the file has changed since */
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

// A map by key, since every text on every screen is looked up in it.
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

/** An activity's files have arrived on the device and are up to date. */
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
