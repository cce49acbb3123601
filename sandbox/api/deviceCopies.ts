/*
 * Tells a device which files of an attempt it can store for offline use, and remembers what it has
 * stored. `keepReport` saves the current version of each reported file in
 * `instance.device_copies`, and `listDownloads` compares that version with the one valid now. Both
 * must compute it with `fileOf` and `versionOf`, or every copy would look outdated.
 */
import type { ActivityTypeId } from '../../src/data/activityTypeTable';
import type { Call, Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { type Activity, findActivity } from '../world/activities';
import { activitiesOf } from '../world/randomPicks';
import { findRound } from '../world/rounds';
import { isEnabled } from '../world/settings';
import type { World } from '../world/world';
import { findAttempt } from './attempts';

/**
 * These types can be downloaded only if the environment's setting allows it. Course packages can
 * be downloaded regardless of the setting, so `scorm` isn't in this list.
 */
const FILES: ActivityTypeId[] = ['leitura_texto', 'video', 'podcast'];
/**
 * Matches the last part of a path: "curso/index.html" becomes "curso/scormpackage.zip".
 */
const COURSE_PAGE = /[^/]*\.html$/;

/** Address of the file that a device stores for use offline; for a course, its package. */
const fileOf = ({ activity_type, file }: Activity) =>
  (activity_type.activity_type_id === 'scorm' ? file?.replace(COURSE_PAGE, 'scormpackage.zip') : file) ?? '';

/** Version of a file, which changes whenever the file, or a file of the package, is uploaded again. */
function versionOf({ uploads }: World, address: string): string {
  const path = address.replace('{origin}/files/', '');
  // For "curso/scormpackage.zip" the folder stays "curso/scormpackage.zip" without its ending,
  // plus a slash. For a file that isn't a package, `folder` equals `path`, which switches off the
  // search by folder below.
  const folder = path.replace(/\.zip$/, '/');
  const saved = Object.entries(uploads)
    .filter(([name]) => name === path || (folder !== path && name.startsWith(folder)))
    .map(([, { saved_at }]) => saved_at);
  // Sorting puts the greatest `saved_at` last, and `slice` takes it. Without a matching upload,
  // the version is just the address.
  return [address, ...saved.sort().slice(-1)].join(' ');
}

function listDownloads(call: Call) {
  const { world, instance, param } = call;
  const attempt = findAttempt(call);
  const { environment, round } = findRound(instance, attempt.round_id);
  const mayKeepFiles = isEnabled(environment.settings, 'enable_offline_activity');
  const entries = activitiesOf(round, attempt).map(({ activity_id }) => {
    const activity = findActivity(instance, activity_id);
    const type = activity.activity_type.activity_type_id;
    const arquivo = fileOf(activity);
    // Copies belong to an installation, not to a person, so people who share a device share its
    // copies.
    const copy = instance.device_copies.find(
      (candidate) =>
        candidate.installation_id === param('installationId') && candidate.activity_id === activity_id,
    );
    // An activity without a file can't be downloaded. `need_update` is only true for a copy that
    // exists, so it never occurs together with `first_time`.
    return {
      attempt_id: attempt.attempt_id,
      activity_id,
      can_download: Boolean(arquivo) && (type === 'scorm' || (mayKeepFiles && FILES.includes(type))),
      first_time: !copy,
      need_update: copy !== undefined && copy.version !== versionOf(world, arquivo),
      arquivo,
    };
  });
  return listOf(entries);
}

function keepReport(call: Call) {
  const { world, instance, param, body } = call;
  findAttempt(call);
  const installation_id = param('installationId');
  for (const { activity_id } of body<{ activities: { activity_id: string }[] }>().activities) {
    const activity = findActivity(instance, activity_id);
    // Removes the old entry first, so that each installation has at most one copy of an activity.
    // Reporting the same activity twice does no harm.
    instance.device_copies = [
      ...instance.device_copies.filter(
        (copy) => copy.installation_id !== installation_id || copy.activity_id !== activity.activity_id,
      ),
      {
        installation_id,
        activity_id: activity.activity_id,
        version: versionOf(world, fileOf(activity)),
      },
    ];
  }
}

export const deviceCopies: Family = {
  people: {
    'GET /api/:customerId/installations/:installationId/attempts/:attemptId': listDownloads,
    'PUT /api/:customerId/installations/:installationId/attempts/:attemptId': keepReport,
  },
};
