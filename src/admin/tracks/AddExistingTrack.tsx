/*
 * Lets an administrator pick tracks in a dialog and copies them into one environment. `useTracks`
 * loads the lists and merges them into one array of rows, which `PickRecords` shows through the
 * filter for the chosen origin. Picking rows reports the ready-made ones to analytics, starts a
 * single copy request for all chosen ids and then tells the parent through `onDone`.
 */
import { sortBy } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectAllTracks, selectTemplateTracks } from '~/core/tracks/trackListSelectors';
import { loadAllTemplateTracks, loadAllValidTracks } from '~/core/tracks/trackLists';
import { duplicateTrackAsync } from '~/core/tracks/trackRecords';
import { useTranslate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import { PickRecords } from '../kit/list/PickRecords';
import { useScreenLoads } from '../kit/useScreenLoads';

interface AddExistingTrackProps {
  /** the environment that receives the copies */
  competitionId: string;
  /** also offers the platform's ready-made tracks */
  hasTemplates?: boolean;
  /**
   * Runs whenever the dialog asks to be closed, as it is handed to `PickRecords` as `onClose`.
   */
  onClickOutside: () => void;
  /** called after copying, even if only some tracks were copied */
  onDone: () => void;
}

/**
 * Ids are searched through `trackIdColumn`, the text form of `trackId` that `useTracks` adds to
 * the company's own rows. The spelled-out type keeps the entries as exact column names instead of
 * plain strings.
 */
const SEARCHED: ('competitionName' | 'description' | 'competitionId' | 'trackIdColumn' | 'trackOrigin')[] = [
  'competitionName',
  'description',
  'competitionId',
  'trackIdColumn',
  'trackOrigin',
];

/**
 * The two tests exclude each other, so the list shows either the company's tracks or the
 * ready-made ones, not a mixture. Defined outside the component, they stay the same functions from
 * one render to the next.
 */
const ORIGINS = {
  admin: ({ trackOrigin }: { trackOrigin: string }) => trackOrigin === 'admin',
  template: ({ trackOrigin }: { trackOrigin: string }) => trackOrigin === 'template',
};

/** Loads the company's tracks and the ready-made ones for the dialog. */
function useTracks(hasTemplates: boolean | undefined) {
  const { customerId } = useAppSelector(selectIdentity);
  // Each list is requested as a single page from the start, so `MAX_TAKE` is also the limit of
  // what can be found in the dialog.
  const page = { customerId, skip: 0, take: MAX_TAKE };
  const loading = useScreenLoads([
    { entity: 'tracks__all', load: loadAllValidTracks(page) },
    ...(hasTemplates ? [{ entity: 'tracksTemplates__all' as const, load: loadAllTemplateTracks(page) }] : []),
  ]);
  const own = useAppSelector(selectAllTracks);
  // This reads the store even if `hasTemplates` is off and nothing was requested. Rows left from
  // an earlier load may then be in `tracks`, and the origin filter keeps them out of sight.
  const templates = useAppSelector(selectTemplateTracks);
  // Sorting is repeated only when one of the two lists changes, not at every switch of the filter.
  const tracks = useMemo(() => {
    const ownRows = own.map((track) => ({
      ...track,
      competitionId: String(track.competitionId),
      trackOrigin: 'admin',
      trackIdColumn: String(track.trackId),
    }));
    // Environment ids have become text by now, so they are turned back into numbers for sorting;
    // as text, "10" would come before "9". Within an environment `order` decides, and `trackId`
    // settles ties.
    return [
      ...sortBy(ownRows, [({ competitionId }) => Number(competitionId), 'order', 'trackId']),
      ...sortBy(
        templates.map((track) => ({ ...track, activeStatus: '' })),
        ['order', 'trackId'],
      ),
    ];
  }, [own, templates]);
  return { loading, tracks };
}

/** Copies tracks of other environments, or ready-made tracks, into the open environment. */
export function AddExistingTrack(props: AddExistingTrackProps) {
  const { competitionId, hasTemplates, onClickOutside, onDone } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  // The switch that changes this is rendered only with `hasTemplates`, so without it the dialog
  // stays with the company's own tracks.
  const [origin, setOrigin] = useState<'admin' | 'template'>('admin');
  const { loading, tracks } = useTracks(hasTemplates);

  return (
    <PickRecords
      {...loading}
      block="AddExistingTrack"
      title={t('vyx.admin.AddExistingTrack.TitleAddExistingTrack')}
      placeholder={t('vyx.admin.AddExistingTrack.PlaceholderSearchForId')}
      action={t('vyx.admin.AddExistingTrack.BtnAddTrack')}
      rows={tracks}
      passes={ORIGINS[origin]}
      id="trackId"
      name="description"
      columns={{
        competitionId: { label: t('vyx.admin.AddExistingTrack.CompetitionId') },
        competitionName: { label: t('vyx.admin.AddExistingTrack.CompetitionName') },
        [hasTemplates ? 'trackIdColumn' : 'trackId']: { label: t('vyx.admin.AddExistingTrack.TrackId') },
        description: { label: t('vyx.admin.AddExistingTrack.TrackName') },
        ...(hasTemplates && {
          order: { label: t('vyx.admin.AddExistingTrack.Order') },
          trackOrigin: { label: t('vyx.admin.AddExistingTrack.CreatedBy') },
        }),
      }}
      empty={
        hasTemplates
          ? {
              title: t('vyx.admin.AddExistingTrack.Filter.NoTracksOrTemplatedWereFound'),
              description: t('vyx.admin.AddExistingTrack.Filter.NoTracksOrTemplatedWereFound.Description'),
            }
          : undefined
      }
      searched={SEARCHED}
      filter={
        hasTemplates && (
          <div className="AddExistingTrack__trackOriginFilter">
            <ToggleSwitch
              size="xs"
              label={t('vyx.admin.AddExistingTrack.ShowOnlyTemplates')}
              checked={origin === 'template'}
              onChange={(isOn) => setOrigin(isOn ? 'template' : 'admin')}
            />
          </div>
        )
      }
      onPick={(chosen) => {
        // Reporting happens before the copy starts, so a chosen ready-made track is counted even
        // if copying it fails afterwards.
        for (const { trackOrigin, description } of chosen) {
          if (trackOrigin !== 'template') continue;
          // The wording doesn't go through `t`, so the event reads the same in every interface
          // language.
          const event = `Trilha de aprendizagem selecionada: ${description}`;
          dispatch(trackAnalyticsEvent('Templates', event));
        }
        const ids = chosen.map(({ trackId }) => trackId);
        // `finally` calls `onDone` after a rejection too and passes that rejection on, so
        // `PickRecords` receives a promise with the outcome of the copy.
        return dispatch(duplicateTrackAsync(customerId, ids, [competitionId])).finally(onDone);
      }}
      onClose={onClickOutside}
    />
  );
}
