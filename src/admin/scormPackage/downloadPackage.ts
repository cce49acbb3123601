import { appConfig } from '~/core/config';
import { fetchBlob } from '~/core/files/remoteFiles';
import { saveFile } from '~/core/files/saveFile';
import { gotNoResponse } from '~/core/http/apiError';
import { tellFailure } from '~/core/requests/failureMessages';
import { save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { UserTrackProfile } from '../people/trackProfiles/trackProfiles';
import type { ScormIntegrationCredentials } from './credentials';
import { SCORM_PACKAGE_FILES } from './packageFiles';

const FOLDER = '/components/scormIntegrationPackage/';

/** Groups and tracks that the learners of a package join, and how the platform opens for them. */
export interface PackageChoice {
  groupIds: number[];
  /** the first track becomes the main track of new people */
  tracks: UserTrackProfile[];
  openNewWindow?: boolean;
}

/** The package in the list of the company's API clients, where people can switch it off. */
interface PackageClient {
  client_application_id: string;
  name: string;
}

/**
 * Downloads the files of the package. Cached copies are not used, because files of different releases would
 * not fit together.
 */
async function fetchFiles() {
  const files: { name: string; content: Blob }[] = [];
  const now = Date.now();
  for (const name of SCORM_PACKAGE_FILES)
    files.push({ name, content: await fetchBlob(`${FOLDER}${name}?r=${now}`) });
  return files;
}

type ZipLibrary = typeof import('@zip.js/zip.js');

async function archiveOf(
  { BlobReader, BlobWriter, ZipWriter }: ZipLibrary,
  files: { name: string; content: Blob }[],
) {
  // Without compression, many systems fail to read a file whose size is only given after its content.
  const options = { level: 0, dataDescriptor: false };
  const archive = new ZipWriter(new BlobWriter('application/zip'), options);
  for (const { name, content } of files) await archive.add(name, new BlobReader(content));
  return archive.close();
}

/**
 * Stores in the service which groups and tracks the package's learners join, and returns a token for signing
 * them in.
 */
const makeToken =
  (
    { client_application_id, name }: PackageClient,
    { groupIds, tracks }: PackageChoice,
  ): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/integrations/scorm/${client_application_id}`;
    const data = {
      name,
      group_ids: groupIds,
      tracks: tracks.map(({ track_id, game_profile_id }) => ({ track_id, game_profile_id })),
    };
    const request = { url, method: 'put', data } as const;
    const notices = {
      silent: true,
      isInPassing: true,
      errorKey: 'vyx.admin.IntegrateScorm.CredentialsError',
    };
    return (await dispatch(save<{ result: { token: string } }>(request, notices))).result.token;
  };

/**
 * Downloads a package for another learning system. The token is requested last, so that a failure leaves no
 * unused token behind.
 */
export const downloadPackage =
  (client: PackageClient, choice: PackageChoice): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const tell = async (error: unknown) => {
      // People see the error's own message only if the server didn't respond. Other messages, such as those
      // about the archive, are for developers.
      const told = gotNoResponse(error) ? error : undefined;
      await dispatch(tellFailure(told, 'vyx.admin.IntegrateScorm.NotPossible'));
      throw error;
    };
    const [zip, files] = await Promise.all([import('@zip.js/zip.js'), fetchFiles()]).catch(tell);
    const credentials: ScormIntegrationCredentials = {
      token: await dispatch(makeToken(client, choice)),
      customer_id: customerId,
      tracks: choice.tracks.map(({ track_id }) => ({ trackId: track_id })),
      ORVANE_API_URL: `${appConfig().application.BASE_API_URL}/`,
      ORVANE_WEBAPP_URL: `${window.location.origin}/`,
      openNewWindow: choice.openNewWindow,
    };
    const content = new Blob([JSON.stringify(credentials)]);
    const archive = await archiveOf(zip, [...files, { name: 'credentials.json', content }]).catch(tell);
    saveFile(archive, `scorm-integracao-orvane-${customerId}.zip`);
  };
