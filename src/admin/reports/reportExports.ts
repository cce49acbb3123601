import { isEqual, omit } from 'es-toolkit';
import { appConfig } from '~/core/config';
import { deviceStorage } from '~/core/device/storage';
import { postDownloadLogAsync } from '~/core/files/downloadLogs';
import type { SheetRow } from '~/core/files/sheetFile';
import { serverlessRequest } from '~/core/http/httpClients';
import { sendRequest } from '~/core/http/sendRequest';
import { logFailure } from '~/core/log';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { serviceDateTime } from '~/core/time/dates';
import { selectUser } from '~/core/user/user';
import type { ReportParams } from './filterValues';

/** A job that makes a report. The service keeps only the latest job for each person and report. */
interface ReportExportJob {
  id: string;
  reportId: number;
  reportName: string;
  userEmail: string;
  userName: string;
  userId: number;
  requestedAt: string;
  jobStatus: JobStatus;
  lastError?: string;
  payload?: {
    lastUpdate?: string | null;
    location?: { json?: string; xlsx?: string; fileNameDefault?: string };
  };
  /** the filters with which the report was requested */
  endpoint?: { params?: ReportParams };
}

export type JobStatus = 'waiting' | 'inprogress' | 'success' | 'failed';

export const isAtWork = (status: JobStatus | undefined) => status === 'waiting' || status === 'inprogress';

type ReportId = string | number;

const exportAddress =
  (reportId: ReportId): AppThunk<string> =>
  (_, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    return `misc/${customerId}/export/${userId}/${reportId}`;
  };

const log =
  (reportId: ReportId, description: string): AppThunk =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const entry = { event_type_log_id: 'accessed' as const, description: `REQUEST PARAMS ${description}` };
    dispatch(postDownloadLogAsync(customerId, 'EX', reportId, entry)).catch(logFailure);
  };

const told = (job: ReportExportJob) => [
  `Id: ${job.id}; ReportId: ${job.reportId}; ReportName: ${job.reportName}; UserEmail: ${job.userEmail};`,
  `RequestedAt: ${serviceDateTime(job.requestedAt)};`,
  `UserName: ${job.userName}; UserId: ${job.userId}; JobStatus: ${job.jobStatus};`,
];

export const requestReportExport =
  (reportId: ReportId, reportName: string, params: ReportParams): AppThunk<Promise<ReportExportJob>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const { name: userName, email: userEmail } = selectUser(getState());
    const api = `${appConfig().application.BASE_API_URL}/${customerId}/reports`;
    const data = {
      userName,
      userEmail,
      reportName,
      endpoint: {
        url: `${api}/legacy/${reportId}/${userId}/json`,
        params: { ...params, environmentId: 'admin' },
        json2PdfUrl: `${api}/json2pdf`,
      },
      action: 'view',
    };
    const url = dispatch(exportAddress(reportId));
    const { data: job } = await serverlessRequest<ReportExportJob>({ url, method: 'post', data }, getState);
    dispatch(log(reportId, told(job).join('\n  ')));
    return job;
  };

/** If the response to a request for a report was lost, checks whether the service is making that report. */
export const isOnItsWay =
  (reportId: ReportId, params: ReportParams): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const url = dispatch(exportAddress(reportId));
    const { data: job } = await serverlessRequest<Partial<ReportExportJob>>({ url }, getState);
    return isAtWork(job?.jobStatus) && isEqual(omit(job.endpoint?.params ?? {}, ['environmentId']), params);
  };

/** Status of the latest job; `undefined` if there is none. */
export const fetchReportExportStatus =
  (reportId: ReportId): AppThunk<Promise<JobStatus | undefined>> =>
  async (dispatch, getState) => {
    const url = `${dispatch(exportAddress(reportId))}/status`;
    return (await serverlessRequest<{ status?: JobStatus }>({ url }, getState)).data?.status;
  };

/** Id of the latest job; `undefined` if there is none. */
export const fetchReportExportId =
  (reportId: ReportId): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    const url = dispatch(exportAddress(reportId));
    return (await serverlessRequest<Partial<ReportExportJob>>({ url }, getState)).data?.id;
  };

/** Whether the files of a job still exist. The next run of the report, in any tab, deletes them. */
export const hasExportFiles =
  ({ id, reportId }: ReportExportJob): AppThunk<Promise<boolean>> =>
  async (dispatch) =>
    (await dispatch(fetchReportExportId(reportId))) === id;

const toldFailureKey =
  (reportId: ReportId): AppThunk<string> =>
  (dispatch) =>
    `toldFailure ${dispatch(exportAddress(reportId))}`;

/** Id of the last job whose failure the person was told on this device. */
export const readToldFailure =
  (reportId: ReportId): AppThunk<string | null> =>
  (dispatch) =>
    deviceStorage.getItem(dispatch(toldFailureKey(reportId)));

/**
 * Remembers that the person was told of a failure, so that the report's next opening doesn't tell it again.
 */
export const keepToldFailure =
  (reportId: ReportId, jobId: string): AppThunk =>
  (dispatch) =>
    deviceStorage.setItem(dispatch(toldFailureKey(reportId)), jobId);

export const logEnd = (reportId: ReportId, status: JobStatus | undefined) =>
  log(reportId, `Status: ${status}`);

/** Thrown if the service no longer knows the job, so that the report has to be requested again. */
export class NoReportExport extends Error {}

export interface ReportResult {
  job: ReportExportJob;
  rows: SheetRow[];
}

interface Reading {
  /** called before the rows are read; the job has the address of the spreadsheet by then */
  onJob: (job: ReportExportJob) => void;
  onProgress: (share: number) => void;
}

/** Reads the latest job and its rows. */
export const readReportExport =
  (reportId: ReportId, { onJob, onProgress }: Reading): AppThunk<Promise<ReportResult>> =>
  async (dispatch, getState) => {
    const url = dispatch(exportAddress(reportId));
    const { data: job } = await serverlessRequest<Partial<ReportExportJob>>({ url }, getState);
    if (!job?.id) throw new NoReportExport();
    const known = job as ReportExportJob;
    dispatch(log(reportId, told(known).join(' ')));
    const address = known.payload?.location?.json;
    if (!address || (known.jobStatus === 'failed' && known.lastError)) return { job: known, rows: [] };
    onJob(known);
    const { data } = await sendRequest(address, { url: address, onDownloadProgress: onProgress });
    if (!Array.isArray(data)) throw new Error('The rows of a report are a list.');
    return { job: known, rows: data };
  };
