import { useEffect, useRef, useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { webAddress } from '~/core/addresses/addresses';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { fetchBlob } from '~/core/files/remoteFiles';
import { logFailure } from '~/core/log';
import { addNotificationError } from '~/core/notifications/notices';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useFormActions } from '../../../kit/form/formActions';
import type { ActivityValues } from '../../activityValues';
import { isPackage, playerPageOf, publishCourse } from '../../publishCourse';
import { useOwnSave } from './useOwnSave';

interface ArrivingCourse {
  id: string;
  /** address of the course's package */
  fileUrl: string;
  /** the package, once fetched */
  package?: Blob;
}

/** File name at the end of each published course's address. Only the folder before this name is used. */
const PACKAGE_NAME = 'scormplayer.html';

/** Fetches a course's package from its public address, without the session's token. */
async function fetchPackage(fileUrl: string, signal: AbortSignal): Promise<Blob> {
  const address = webAddress(fileUrl);
  const archive = address && (await fetchBlob(address, { signal }));
  if (!archive || !(await isPackage(archive))) throw new Error('The authoring tool has sent no package.');
  return archive;
}

/** Publishes courses from the tool one after the other, and saves the activity with the last one. */
export function useArrivingCourses() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const { setValue } = useFormContext<ActivityValues>();
  const { holdSaves } = useFormActions();
  const save = useOwnSave();
  const [share, setShare] = useState<number>();
  const [failed, setFailed] = useState<ArrivingCourse>();
  const waiting = useRef<ArrivingCourse[]>([]);
  const [leaving] = useState(() => new AbortController());
  useEffect(() => () => leaving.abort(), [leaving]);
  const { signal } = leaving;

  async function publish(course: ArrivingCourse) {
    course.package ??= await fetchPackage(course.fileUrl, signal).catch((error: unknown) => {
      const text = t('vyx.admin.ActivityFormKordexIFrame.NotFetched');
      if (!signal.aborted) dispatch(addNotificationError(text));
      throw error;
    });
    const { id, package: file } = course;
    const upload = { file, filename: `scorm-${id}.zip`, onUploadProgress: setShare, signal };
    const folder = await dispatch(publishCourse(upload));
    const address = storedFileAddress(`${customerId}/${folder}`, PACKAGE_NAME);
    setValue('parameters', id);
    setValue('full_file_name', address);
    setValue('file', playerPageOf(address));
  }

  /**
   * Publishes the courses in `waiting` one after the other. Resolves to whether the last course was
   * published, since the activity uses only that one.
   */
  async function publishWaiting(): Promise<boolean> {
    let missing: ArrivingCourse | undefined;
    for (let course = waiting.current[0]; course; course = waiting.current[0]) {
      setShare(0);
      setFailed(undefined);
      missing = undefined;
      try {
        await publish(course);
      } catch (error) {
        // The failed upload has already shown a notice with the reason.
        logFailure(error);
        missing = course;
      }
      waiting.current.shift();
    }
    setShare(undefined);
    setFailed(missing);
    return !missing && !signal.aborted;
  }

  async function take(course: ArrivingCourse) {
    waiting.current.push(course);
    if (waiting.current.length === 1 && (await holdSaves(publishWaiting()))) save();
  }

  return {
    take,
    /** progress of the current upload */
    share,
    /** publishes the last course again; undefined unless that has failed */
    retry: failed && (() => take(failed)),
  };
}
