/*
 * Gives out import templates, takes in spreadsheets and reports on their imports. A file can take
 * two ways: `importNow` reads it within the request, while the queue hands out a signed address,
 * stores what is uploaded there and leaves the import to a job. For the queue, `uploadAddress` has
 * to come first, because `takeUpload` runs for visitors and learns the person and the import type
 * from the signed query alone. The list and the abort then read the same jobs, limited to those of
 * the signed-in person.
 */
import { createHmac, randomUUID } from 'node:crypto';
import { addMinutes } from 'date-fns';
import { DIRECT_TYPES } from '../../src/admin/imports/directTypes';
import { importSheet, templateFor } from '../imports/importSheet';
import { IMPORT_TYPES } from '../imports/importTypes';
import type { Call, Family, VisitorCall } from '../kit/family';
import { typeOf } from '../kit/fileStore';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import type { Instance } from '../world/instance';
import { addJob, type Job, jobsOf, statusOfJob } from '../world/jobs';
import { findPerson } from '../world/people';

/** Other names that requests for templates and uploads use for an import type. */
const NAMES: Record<string, string[]> = {
  alternatives: ['alternative'],
  activities: ['activity'],
  'attributes/values': ['attributevalues'],
  exemptions: ['exemption'],
  groups: ['group'],
  answers: ['score'],
  rounds: ['round'],
  'rounds/recurrents': ['recurrentround'],
  roundsLink: ['roundlink'],
  labels: ['label'],
  users: ['user'],
  'users/importAttributes': ['userattributes'],
  'users/groups': ['usergroup'],
  gameProfiles: ['usertrackprofile'],
  'rounds/roundActivities': ['roundactivity'],
};

/**
 * Finds the key of `IMPORT_TYPES` for a name, whatever its case. The names in `NAMES` are compared
 * as they stand, so they have to be written in lower case there: "UserGroup" becomes "usergroup"
 * and leads to `users/groups`. A name that matches nothing ends in a refusal, so callers can rely
 * on the result being a key.
 */
function typeCalled(name: string): string {
  const called = name.toLowerCase();
  const found = Object.keys(IMPORT_TYPES).find(
    (type) => type.toLowerCase() === called || NAMES[type]?.includes(called),
  );
  if (!found) throw nothingFound();
  return found;
}

type TemplateFilters = Partial<Record<'competition_id' | 'track_id' | 'round_id', (string | number)[]>>;

async function template(call: Call) {
  // The type comes in one or two path segments: "rounds" and "recurrents" give
  // "rounds/recurrents", while a request without the second segment gives just "rounds", with no
  // trailing slash.
  const name = [call.param('model'), call.param('part')].filter(Boolean).join('/');
  const { competition_id, track_id, round_id } = call.body<TemplateFilters>();
  // Only the first id of each list counts; a missing or empty list becomes an empty string.
  const first = (ids?: (string | number)[]) => String(ids?.[0] ?? '');
  const sheet = await templateFor(IMPORT_TYPES[typeCalled(name)]!, call, {
    competitionId: first(competition_id),
    trackId: first(track_id),
    roundId: first(round_id),
  });
  return new Response(sheet as BodyInit, { headers: { 'content-type': typeOf('a.xlsx') } });
}

/**
 * How long an upload address works: one given out at 10:00 expires at 10:15.
 */
const UPLOAD_MINUTES = 15;

/**
 * Signs the parameters of an upload address, so that nobody can change them, such as the person or the
 * expiry.
 */
const sign = ({ client_application }: Instance, order: URLSearchParams) =>
  createHmac('sha256', client_application.secret).update(String(order)).digest('hex');

/**
 * Gives the address for one upload. The person's id goes into the signed part, because the upload
 * itself arrives without a signed-in person and its job is booked on this id.
 */
function uploadAddress({ instance, person, query, clock }: Call) {
  const order = new URLSearchParams({
    customerId: instance.customer_id,
    userId: String(person.user_id),
    type: typeCalled(query.get('import_type') ?? ''),
    name: query.get('user_name') ?? '',
    expires: addMinutes(clock.now(), UPLOAD_MINUTES).toISOString(),
  });
  // The signature covers the parameters in exactly this order and without itself, so it can only
  // be appended afterwards. `takeUpload` has to rebuild the same string to get the same digest.
  const signature = sign(instance, order);
  return { url: `{origin}/sls/import/upload?${order}&signature=${signature}` };
}

/** Stores an uploaded file and queues its import. */
async function takeUpload({ world, instance, files, clock, query, request }: VisitorCall) {
  // Works on a copy, because the signature is still read from `query` below. Deleting it keeps the
  // other parameters in their order, which the digest depends on.
  const order = new URLSearchParams(query);
  order.delete('signature');
  const isValid = query.get('signature') === sign(instance, order);
  // A missing expiry would give an invalid date, which never compares as earlier, so this test
  // relies on the signature to prove that the expiry is the one `uploadAddress` set.
  if (!isValid || new Date(query.get('expires') ?? '') < clock.now()) {
    throw refuse(403, 'Este endereço não vale mais.');
  }
  const bytes = new Uint8Array(await request.arrayBuffer());
  // The random name keeps uploads from overwriting each other.
  const file = `${instance.customer_id}/importacoes/${randomUUID()}.xlsx`;
  files.save(file, bytes);
  // The job only holds the path, so the file is saved before. The duration grows with the size:
  // 1,000,000 bytes give 3 + 10 = 13 seconds, and a tiny file still takes 3.
  addJob(world, {
    ...{ instance, now: clock.now(), kind: 'import' },
    person: findPerson(instance, query.get('userId') ?? ''),
    seconds: 3 + Math.round(bytes.length / 100_000),
    order: { import_type: query.get('type') ?? '', user_name: query.get('name') ?? '', file },
  });
  return new Response();
}

/** A person's imports, newest first. */
const ownImports = ({ world, instance, person }: Call) =>
  jobsOf(world, instance, 'import')
    .filter(({ user_id }) => user_id === person.user_id)
    .reverse();

/**
 * An error wins over a result, and a job with neither, such as one that still waits, gets zero
 * counts and no message.
 */
function outcomeOf({ result, error }: Job<'import'>) {
  if (error !== undefined) return { rowsProcessed: 0, rowsFailed: 0, message: 'Data import failed', error };
  if (!result) return { rowsProcessed: 0, rowsFailed: 0 };
  const { rows, details } = result;
  const failed = details.length;
  // With 10 rows, no details mean success, 3 details mean "with errors" and 10 details mean
  // failure. A sheet without rows and details counts as a success.
  const message = !failed
    ? 'Data imported successfully'
    : failed < rows
      ? 'Data imported with errors'
      : 'Data import failed';
  return { rowsProcessed: rows, rowsFailed: failed, message, details };
}

/** A job in the format of the import service. */
function told({ clock }: Call, job: Job<'import'>) {
  const payload = outcomeOf(job);
  // Compares with the exact text from `outcomeOf`, so both have to change together. An import with
  // only some failed rows keeps the status of its job.
  const hasFailed = payload.message === 'Data import failed';
  return {
    id: job.id,
    jobStatus: hasFailed ? 'failed' : statusOfJob(job, clock.now()),
    createdAt: job.requested_at,
    importType: job.order.import_type,
    userName: job.order.user_name,
    payload,
  };
}

/** Lists the signed-in person's imports, even if the query names somebody else. */
function listQueue(call: Call) {
  const { query } = call;
  const [type, status] = [query.get('importType'), query.get('jobStatus')];
  // Jobs are converted before they are filtered, because `jobStatus` only exists in the converted
  // form and may differ from the status of the job itself.
  const found = ownImports(call)
    .map((job) => told(call, job))
    .filter((job) => (!type || job.importType === type) && (!status || job.jobStatus === status));
  // A limit that is missing, 0 or not a number falls back to the full length. The cut comes after
  // the filters, so a limit of 5 gives the five newest matches.
  return listOf(found.slice(0, Number(query.get('limit')) || found.length));
}

function abort(call: Call) {
  const job = ownImports(call).find(({ id }) => id === call.param('id'));
  if (!job) throw nothingFound();
  const status = statusOfJob(job, call.clock.now());
  // Only an import that hasn't started can be aborted. Repeating the request for an aborted one
  // isn't an error.
  if (status !== 'waiting' && status !== 'aborted') throw refuse(400, 'Esta importação já começou.');
  // The job stays in the list and is only marked, but its file goes.
  job.is_aborted = true;
  call.files.remove(job.order.file);
}

/** Imports a file right away. Row numbers count from the top of the spreadsheet, including its heading. */
const importNow = (type: string) => async (call: Call) => {
  const token = call.query.get('customerToken');
  // The token is optional; only one that differs from the company's is refused.
  if (token && token !== call.instance.token_information.token)
    throw refuse(403, 'O token não é o da empresa.');
  const { file } = call.body<{ file?: File }>();
  if (!file) throw refuse(400, 'Envie um arquivo.');
  const { details } = await importSheet(call, type, new Uint8Array(await file.arrayBuffer()));
  if (!details.length) return {};
  // `importSheet` doesn't count the heading, so its record 1 is row 2 of the spreadsheet.
  return { results: details.map((row) => ({ ...row, record_number: row.record_number + 1 })) };
};

/**
 * Shared by both groups of editors below, so that either right is enough to fetch a template.
 */
const templates = {
  'POST /api/:customerId/imports/:model': template,
  'POST /api/:customerId/imports/:model/:part': template,
};

/**
 * The `importWorksheet` routes are built while this module loads. `typeCalled` runs at that
 * moment, so an upload value in `DIRECT_TYPES` without an import type stops the program from
 * starting instead of failing on a request.
 */
export const imports: Family = {
  visitors: { 'PUT /sls/import/upload': takeUpload },
  editors: {
    'import/all': {
      ...templates,
      ...Object.fromEntries(
        DIRECT_TYPES.map(({ upload }) => [
          `POST /api/:customerId/${upload.value}/importWorksheet`,
          importNow(typeCalled(upload.value)),
        ]),
      ),
    },
    'importQueue/all': {
      ...templates,
      'GET /sls/misc/import/signedurl': uploadAddress,
      'GET /sls/misc/:customerId/import/queue': listQueue,
      'DELETE /sls/misc/:customerId/import/job/:id': abort,
    },
  },
};
