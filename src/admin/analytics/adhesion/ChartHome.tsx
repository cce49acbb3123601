/*
 * Shows results for the place that the address describes and lets people move to the levels below
 * it. The address holds the state: usePlace reads it, the request is built from it, and the
 * filter, the breadcrumb and the charts change it through openEditor, which leads to the next
 * request. Only the row whose answers are open is kept in the component. Rows about single people
 * appear as a table, other rows as charts.
 */
import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { type EditorParams, useEditorRoute } from '~/shell/routes/useEditorRoute';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { AnalyticsFilter } from '../../audience/AnalyticsFilter';
import { type DimensionFilter, idsIn } from '../../audience/criteria';
import { environmentChartsOffer } from '../../audience/filterOffer';
import { LoadFailed } from '../../kit/LoadFailed';
import { fetchCharts } from '../canvas/ChartFigure';
import { ScreenInstructions } from '../ScreenInstructions';
import { AdhesionUsersTable } from './AdhesionUsersTable';
import { type AdhesionPlace, type AdhesionScoreRow, type Level, placeBelow, queryAdhesion } from './adhesion';
import { ChartHomeAnswersModal } from './ChartHomeAnswersModal';
import { ChartHomeBreadcrumb } from './ChartHomeBreadcrumb';
import { ChartHomeCharts } from './ChartHomeCharts';

/**
 * Reads the place from the address anew on each render, so a step back in the browser also changes
 * what is shown.
 */
function usePlace(): AdhesionPlace {
  const location = useLocation();
  const param = (name: Parameters<typeof getQuerystringByKey>[1]) =>
    getQuerystringByKey(location, name) ?? '';
  // Only numbers are accepted, because the ids become part of a request's address.
  const id = (name: Parameters<typeof getQuerystringByKey>[1]) => String(Number(param(name)) || '');
  // With id, "12" stays "12", while a missing parameter, "0" or "abc" becomes an empty text, which
  // the code below treats as not chosen. The profile ids stay one text joined by commas.
  return {
    level: (param('detail') as Level) || undefined,
    competitionId: id('competitionId'),
    trackId: id('trackId'),
    roundId: id('roundId'),
    groupId: id('groupId'),
    userProfileIds: param('userProfileIds'),
  };
}

/**
 * One shared array, so that rows remains the same object between renders while there is no data.
 */
const NONE: AdhesionScoreRow[] = [];

/** The filter that the address contains, so that a reload keeps it. */
const filterOf = ({ competitionId, userProfileIds }: AdhesionPlace): DimensionFilter => ({
  ...(competitionId && { competition: [Number(competitionId)] }),
  ...(userProfileIds && { userProfile: userProfileIds.split(',').map(Number) }),
});

/** Results in one environment, from the whole environment down to single people. */
export function ChartHome() {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  const { customerId } = useAppSelector(selectIdentity);
  const place = usePlace();
  // The row whose answers are shown in the dialog; undefined while the dialog is closed. It can be
  // set only at the level of rounds, because onAnswers is left out elsewhere.
  const [answersOf, setAnswersOf] = useState<AdhesionScoreRow>();
  const { status, data, error, loadAgain } = useRequest(queryAdhesion(customerId, place));
  // Anything but an array counts as no rows, so the code below can read rows.length and rows[0] at
  // any time, also while loading.
  const rows = Array.isArray(data) ? data : NONE;
  // Runs once after the first render and doesn't wait for the rows.
  useEffect(fetchCharts, []);

  // Keeps the chosen profiles while moving between levels. The rest of the place must come in
  // params, which also win if they name profiles themselves.
  const go = (params: EditorParams) =>
    openEditor('chart/home', { userProfileIds: place.userProfileIds, ...params });
  // Starts again at the top of the environment, as no level, track, round or group is passed. Only
  // the first environment of the filter counts. Profiles 3 and 5 are written as "3,5", which
  // filterOf splits into numbers again.
  const choose = (filter: DimensionFilter) =>
    openEditor('chart/home', {
      competitionId: idsIn(filter, 'competition')[0],
      userProfileIds: idsIn(filter, 'userProfile').join(),
    });
  // The first row decides for all: if it has a user_id, the table is drawn, otherwise the charts.
  // A loaded but empty result therefore draws the message and also ChartHomeCharts with no rows.
  return (
    <>
      <ScreenInstructions
        className="ChartHome--instructions"
        texts={[
          t('vyx.admin.ChartHome.InstructionOne'),
          t('vyx.admin.ChartHome.InstructionTwo'),
          t('vyx.admin.ChartHome.InstructionThree'),
        ]}
        address={appConfig().performanceArticleAddress}
      />
      <AnalyticsFilter filter={filterOf(place)} onFilterChange={choose} offer={environmentChartsOffer} />
      <ChartHomeBreadcrumb place={place} rows={rows} go={go} disabled={status === 'loading'} />
      {status === 'loading' && <Spinner />}
      {error && <LoadFailed error={error} onRetry={loadAgain} />}
      {status === 'loaded' && !rows.length && (
        <FriendlyWarningMessage
          title={t(
            place.level === 'round' && !place.trackId
              ? 'vyx.admin.ChartHome.NoTrack'
              : 'vyx.admin.General.NoDataToDisplay',
          )}
          description={t(
            place.competitionId
              ? 'vyx.admin.General.NoDataToDisplay.Hint'
              : 'vyx.admin.AnalyticsFilterModal.MessageAlertSelectCompetition',
          )}
        />
      )}
      {status === 'loaded' &&
        (rows[0]?.user_id ? (
          <AdhesionUsersTable rows={rows} />
        ) : (
          <ChartHomeCharts
            rows={rows}
            onDetail={(row) => go(placeBelow(row, place))}
            onAnswers={place.level === 'round' ? setAnswersOf : undefined}
          />
        ))}
      {answersOf && (
        <ChartHomeAnswersModal row={answersOf} place={place} onClose={() => setAnswersOf(undefined)} />
      )}
    </>
  );
}
