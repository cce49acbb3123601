/*
 * Lists reports, runs them on request and exports them as background jobs whose progress clients
 * poll. An export request adds a job to the world, `latestOf` finds it again, and `told` turns it
 * into an answer whose status depends on the current time. A new order for the same report
 * replaces the person's previous job and its files. Finished exports can also be turned into a
 * PDF, which reads the JSON file that the job left behind.
 */
import { type Call, Created, type Family } from '../kit/family';
import { typeOf } from '../kit/fileStore';
import { listOf } from '../kit/lists';
import { pdf } from '../kit/pdf';
import { nothingFound } from '../kit/refusal';
import { givenFilters, runReport, scoresOf, sheetOf } from '../reports/exportReport';
import { addJob, type Job, jobsOf, statusOfJob } from '../world/jobs';
import { reportFor } from '../world/reportExports';
import { reportsFor } from '../world/reports';

const MOST_RECENT = 5;

/** A person's ordered reports, newest first. */
const ownExports = ({ world, instance, person }: Call) =>
  jobsOf(world, instance, 'export')
    .filter(({ user_id }) => user_id === person.user_id)
    .reverse();

function listReports(call: Call) {
  // The jobs come newest first, and a `Set` keeps the first of equal ids, so orders for 7, 7, 3, 9
  // give 7, 3, 9. Cutting after this step means that repeats don't use up places.
  const recents = [...new Set(ownExports(call).map(({ order }) => order.report_id))].slice(0, MOST_RECENT);
  const [first, ...rest] = reportsFor(call.instance, call.person);
  // The recent ids travel on the first row only. If there are none, spreading the number 0 adds no
  // field. If the person has no reports, `first` is undefined and the answer still has one row.
  return listOf([{ ...first, ...(recents.length && { recents }) }, ...rest]);
}

/** Always checks the signed-in person, even if the address names somebody else. */
const reportOf = ({ instance, person, param }: Call) => reportFor(instance, person, param('reportId'));

/**
 * `find` returns the newest match because `ownExports` is sorted that way.
 */
const latestOf = (call: Call) => {
  const { id } = reportOf(call);
  return ownExports(call).find(({ order }) => order.report_id === id);
};

/** A job in the format of the export service. */
function told({ clock }: Call, job: Job<'export'>) {
  // `result` is what marks a job as having files: without it, `lastUpdate` is null and `location`
  // is absent. `{origin}` in the addresses is literal text, not an interpolation.
  const { order, result, error } = job;
  const params = order.params;
  return {
    id: job.id,
    reportId: order.report_id,
    reportName: order.report_name,
    userEmail: order.user_email,
    userName: order.user_name,
    userId: job.user_id,
    requestedAt: job.requested_at,
    jobStatus: statusOfJob(job, clock.now()),
    ...(error !== undefined && { lastError: error }),
    payload: {
      lastUpdate: result ? job.ends_at : null,
      ...(result && {
        location: {
          json: `{origin}/files/${result.json}`,
          xlsx: `{origin}/files/${result.xlsx}`,
          fileNameDefault: result.name,
        },
      }),
    },
    endpoint: { params },
  };
}

interface ExportRequest {
  userName: string;
  userEmail: string;
  reportName: string;
  /** Only `params` is used. The service never calls an address from a request. */
  endpoint: { params: Record<string, string | null> };
}

const SECONDS = 3;

/** Orders a report again, and deletes the files of its last result. */
function requestExport(call: Call) {
  const { world, instance, person, files, clock, body } = call;
  // Access is checked before old files are deleted, so a person who may not run the report loses
  // nothing.
  const { id } = reportOf(call);
  const { endpoint, userName, userEmail, reportName } = body<ExportRequest>();
  const before = latestOf(call);
  // The paths of the files are known only from the old job, so they are removed before the job is
  // dropped. An unfinished job has no result and is dropped without this step.
  if (before?.result) {
    files.remove(before.result.json);
    files.remove(before.result.xlsx);
  }
  world.jobs = world.jobs.filter((job) => job !== before);
  const job = addJob(world, {
    ...{ instance, person, now: clock.now(), kind: 'export', seconds: SECONDS },
    order: {
      report_id: id,
      params: endpoint?.params ?? {},
      report_name: reportName,
      user_name: userName,
      user_email: userEmail,
    },
  });
  return new Created(told(call, job));
}

const scoreFile = async ({ instance, person, clock, query }: Call) => {
  const rows = scoresOf({ instance, person, now: clock.now() }, query.get('year') ?? '');
  // The name 'a.xlsx' serves only to look up the content type; no such file is read.
  return new Response((await sheetOf(rows)) as BodyInit, { headers: { 'content-type': typeOf('a.xlsx') } });
};

/** Creates a PDF of a finished report and returns its address. */
function makePdf(call: Call) {
  const { instance, person, files, query, body } = call;
  const report = reportFor(instance, person, query.get('reportId') ?? '');
  const name = body<{ jsonFileName?: string }>().jsonFileName?.replace(/\.json$/, '');
  // Only the person's own jobs are searched, so the name of somebody else's export isn't found. If
  // no name was sent, undefined matches a job without a result, and the check of `job?.result`
  // below turns this into "nothing found".
  const job = ownExports(call).find(({ result }) => result?.name === name);
  const found = job?.result && files.read(job.result.json);
  if (!found) throw nothingFound();
  const rows = JSON.parse(Buffer.from(found.bytes).toString()) as object[];
  const path = `${instance.customer_id}/relatorios/${name}.pdf`;
  // The description is the first line, followed by one line per row: `{ a: 1, b: 2 }` becomes "1 |
  // 2". The names of the columns are not printed.
  files.save(path, pdf([report.description, ...rows.map((row) => Object.values(row).join(' | '))]));
  return `{origin}/files/${path}`;
}

const EXPORT = '/sls/misc/:customerId/export/:userId/:reportId';

export const reports: Family = {
  editors: {
    'adminProfile/edit': { 'GET /api/:customerId/reports/legacy': listReports },
    'report/all': {
      'GET /api/:customerId/reports/legacy': listReports,
      'GET /api/:customerId/reports/sarnelloScore': scoreFile,
      'GET /api/:customerId/reports/mareltoScore': scoreFile,
      'GET /api/:customerId/reports/validator': ({ instance, query }) => {
        const report = instance.reports.find(({ guid_report }) => guid_report === query.get('reportGuid'));
        if (!report) throw nothingFound();
        // The stored text separates filters with semicolons, but the answer uses commas: "a;b"
        // becomes "a,b".
        return { results: [{ RequiredFilters: report.mandatory_filters.replaceAll(';', ',') }] };
      },
    },
    'report/view': {
      'POST /api/:customerId/reports/json2pdf': makePdf,
      [`POST ${EXPORT}`]: requestExport,
      [`GET ${EXPORT}`]: (call) => {
        const job = latestOf(call);
        return job ? told(call, job) : {};
      },
      // Having no export yet isn't an error: the answer is an empty object, as in the request
      // above.
      [`GET ${EXPORT}/status`]: (call) => {
        const job = latestOf(call);
        return job ? { status: statusOfJob(job, call.clock.now()) } : {};
      },
      'GET /api/:customerId/reports/legacy/:reportId/:userId/json': ({ instance, person, clock, ...call }) =>
        runReport(
          { instance, person, now: clock.now() },
          call.param('reportId'),
          givenFilters(Object.fromEntries(call.query)),
        ),
    },
  },
};
