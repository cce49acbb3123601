/*
 * Takes in the files that learners hand in for an activity and lists them to other learners. Both
 * handlers find the round and the person through playOf and share the files of an attempt, which
 * are keyed by activity: an upload puts an address there, and the list reads it from the attempts
 * of other people at the same round.
 */
import type { Call, Family } from '../kit/family';
import { safeTypeOf } from '../kit/fileStore';
import { legacyDocument } from '../kit/legacyDocument';
import { refuse } from '../kit/refusal';
import { extensionsFor, findActivity } from '../world/activities';
import { findPerson } from '../world/people';
import { nextId } from '../world/world';
import { attemptOf, playOf } from './rounds';

/** Removes characters with which a file name could lead out of the upload folder. */
const plainName = (name: string) => name.replace(/[\\/#?%]+/g, '-').replace(/^\.+/, '');

/** Stores a file that a learner hands in. The client sends the answer in a separate request. */
async function handIn(call: Call) {
  const { world, instance, files, query, body } = call;
  const attempt = attemptOf(playOf(call), query.get('attemptID'));
  const activity = findActivity(instance, query.get('activityId') ?? '');
  const { file } = body<{ file?: File }>();
  if (!file) throw refuse(400, 'Envie um arquivo.');
  // 'Planilha.XLSX' gives 'xlsx'. A name without a dot counts as an extension as a whole, because
  // lastIndexOf then returns -1 and the slice starts at 0.
  const extension = file.name.slice(file.name.lastIndexOf('.') + 1).toLowerCase();
  const accepted = extensionsFor(activity);
  // An empty list means that the activity accepts every extension.
  if (accepted.length && !accepted.includes(extension)) {
    throw refuse(400, 'Este formato não é aceito.');
  }
  const path = `${instance.customer_id}/atividades/entregas/${nextId(world)}/${plainName(file.name)}`;
  files.save(path, new Uint8Array(await file.arrayBuffer()), safeTypeOf(path));
  // An attempt that has ended keeps the files it had.
  if (!attempt.ended_at) attempt.files[activity.activity_id] = `{origin}/files/${path}`;
  return new Response('ok');
}

/** Files that other learners have handed in for an activity. */
function listFiles(call: Call) {
  const { instance, query } = call;
  const { round, person } = playOf(call);
  const activityId = query.get('activityId') ?? '';
  const found = instance.attempts.flatMap(({ round_id, user_id, files }) => {
    const userfile = files[activityId];
    // An empty array makes flatMap drop the attempt.
    if (!userfile || round_id !== round.round_id || user_id === person.user_id) return [];
    const { name, thumb } = findPerson(instance, user_id);
    return [{ name, avatar: thumb, userfile }];
  });
  // The client counts from 1: skip=11 with take=10 gives the entries 10 to 19 of the array.
  // Without take the list is empty, since Number(null) is 0.
  const first = Number(query.get('skip') ?? 1) - 1;
  return legacyDocument({ FILES: { FILE: found.slice(first, first + Number(query.get('take'))) } });
}

export const uploads: Family = {
  people: {
    'POST /ws/fileUpload/FileUploader.ashx': handIn,
    'GET /ws/GetUploadedFiles.aspx': listFiles,
  },
};
