/*
 * Loads the learner's environments into the store and lists them from there, one `EnvironmentRow`
 * each. The load's status matters only while the store has none to show. For some customers the
 * list is sorted by progress and gets column heads; for the others it keeps the order of the
 * store.
 */
import { appConfig } from '~/core/config';
import { loadUserCompetitions, selectUserCompetitions } from '~/core/environment/userCompetitions';
import { useLoad } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Label } from '~/shell/ui/display/Label';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Headers } from '../header/Headers';
import { EmptyState } from '../layout/EmptyState';
import { SkipLink } from '../layout/SkipLink';
import { RetryMessage } from '../RetryMessage';
import './CompetitionSelect.css';
import { EnvironmentRow } from './EnvironmentRow';
import { byProgress } from './environmentOrder';

/**
 * Takes the ids from the state when the thunk runs, so the component needn't pass them.
 */
const loadEnvironments = (): AppThunk<Promise<void>> => (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  return dispatch(loadUserCompetitions(customerId, userId, 'CompetitionSelect'));
};

/** Page on which learners choose an environment. */
export function CompetitionSelect() {
  const t = useTranslate();
  const customerId = useAppSelector((state) => selectIdentity(state).customerId);
  // A configured list replaces the default one and doesn't add to it. An empty list therefore
  // turns the sorting off for everyone, because `??` falls back only on null or undefined.
  const isOrdered = (appConfig().progressOrderedPickerCustomers ?? ['keltrin']).includes(customerId);
  const environments = useAppSelector((state) => selectUserCompetitions(state));
  // Loaded again on each visit, because the learner's progress changes.
  const { status, error, loadAgain } = useLoad('userCompetitions', loadEnvironments(), '');

  // Environments come before the status, so a list that is already in the store stays visible
  // during a new load and also after a failed one.
  function list() {
    if (environments.length > 0) {
      const shown = isOrdered ? byProgress(environments) : environments;
      return shown.map((environment) => (
        <EnvironmentRow key={environment.competitionId} environment={environment} />
      ));
    }
    if (status === 'loading') return <Spinner />;
    // With no environments, every status other than "loading" and "failed" ends here as an empty
    // list.
    if (status !== 'failed') return <EmptyState icon="map" text={t('vyx.ui.noenvironments')} />;
    return <RetryMessage text={t('vyx.ui.environmentsloaderror')} error={error} onRetry={loadAgain} />;
  }

  return (
    <div className="CompetitionSelect">
      <SkipLink />
      <Headers />
      <main id="main" tabIndex={-1} className="Panel">
        <h1>
          <Label id="vyx.ui.selectcompetition" />
        </h1>
        <div className="CompetitionSelect__list">
          {isOrdered && <ColumnHeads />}
          {list()}
        </div>
      </main>
    </div>
  );
}

/**
 * The undefined entry holds the place of a column without a head. Without it, "access" would get
 * the class `CompetitionSelect__col3` instead of `CompetitionSelect__col4`.
 */
const COLUMN_HEADS = ['name', 'progress', undefined, 'access'];

const ColumnHeads = () => (
  <div className="CompetitionSelect__header" aria-hidden="true">
    {COLUMN_HEADS.map((name, index) => (
      <div key={name ?? 'empty'} className={`CompetitionSelect__col${index + 1}`}>
        {name && <Label id={`vyx.ui.selectcompetition.${name}`} />}
      </div>
    ))}
  </div>
);
