import { type ReactNode, Suspense, useEffect, useState } from 'react';
import { isNativeApp } from '~/core/device/nativeShell';
import { sameId } from '~/core/legacy';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { offlineActivityFileName, offlineActivityFolder } from '~/player/device/offlineFiles';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import type { ActivityPlayerProps } from '../contract';

const DeviceCopySign = lazyScreen(() => import('./DeviceCopySign'), 'DeviceCopySign', { isOptional: true });

interface DeviceCopy {
  /** Whether the activity can open from a copy on this device. */
  isOffered: boolean;
  address?: string;
  /** Whether the search for a copy still runs. */
  isLooking: boolean;
  /** Tells that the copy is used, and offers to remove it. */
  sign: ReactNode;
}

/** Finds the copy of an activity's course or file that the mobile app has stored on the device. */
export function useDeviceCopy(
  { activity, round }: Pick<ActivityPlayerProps, 'activity' | 'round'>,
  player: 'Course' | 'Podcast' | 'Reading' | 'Video',
): DeviceCopy {
  const isCourse = player === 'Course';
  const { activityId, address = '', originalAddress } = activity;
  const { roundId = '' } = round;
  const { customerId } = useAppSelector(selectIdentity);
  // Stored courses are always used. Other stored files are used only if `enable_offline_activity` is on.
  const isEnabled = useAppSelector(
    (state) => isCourse || selectCompetitionSettingEnabled(state, 'enable_offline_activity'),
  );
  /** Changes when a download has arrived, which makes this hook look for the copy again. */
  const isPending = useAppSelector((state) =>
    selectResults(state, 'installationDownload').some(
      (entry) => sameId(entry.activityId, activityId) && (entry.firstTime || entry.needUpdate),
    ),
  );
  const isOffered = isNativeApp() && Boolean(isEnabled);
  const [last, setLast] = useState<{ folder: string; address?: string }>();
  const [looks, setLooks] = useState(0);

  const folder = offlineActivityFolder({ customerId, roundId, activityId });
  const file = offlineActivityFileName({ roundId, activityId, url: originalAddress || address });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a download or a removal is a reason to look again
  useEffect(() => {
    if (!isOffered) return;
    let isShown = true;
    import('./deviceCopy')
      .then(({ findCourseCopy, findFileCopy }) =>
        isCourse ? findCourseCopy(folder) : findFileCopy(folder, file),
      )
      .catch(() => undefined)
      .then((copy) => isShown && setLast({ folder, address: copy }));
    return () => {
      isShown = false;
    };
  }, [isOffered, isCourse, folder, file, isPending, looks]);

  const found = last?.folder === folder ? last : undefined;
  return {
    address: found?.address,
    isOffered,
    isLooking: isOffered && !found,
    sign: found?.address && (
      <div className={`${player}__question__downloaded`}>
        <Suspense fallback={null}>
          <DeviceCopySign roundId={roundId} folder={folder} onRemoved={() => setLooks(looks + 1)} />
        </Suspense>
      </div>
    ),
  };
}
