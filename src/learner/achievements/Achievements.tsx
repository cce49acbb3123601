/*
 * Lists the learner's achievements in the environment that the address names, with a switch that
 * leaves only the unlocked ones. `useLoad` fetches them into the store, the learner's own entry is
 * picked from there, and `list` turns the loading status and that entry into a spinner, a message
 * or rows.
 */
import { useState } from 'react';
import { useParams } from 'react-router';
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { isTrue, sameId } from '~/core/legacy';
import { useLoad } from '~/core/requests/useLoad';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Panel } from '~/learner/layout/Panel';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import { EmptyState } from '../layout/EmptyState';
import { RetryMessage } from '../RetryMessage';
import { AchievementItem } from './AchievementItem';
import './Achievements.css';
import { loadCompetitionAchievements, selectCompetitionAchievements } from './environmentAchievements';

export function Achievements() {
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  // Serves the editor shortcut only, and falls back to the id in the address while the store has
  // none. The request uses the address itself.
  const { competitionId: editedId = competitionId } = useAppSelector(selectUserCompetition);
  const [isOnlyUnlocked, setIsOnlyUnlocked] = useState(false);
  // `loadAgain` repeats this one request. It's passed to `RetryMessage`, which would otherwise
  // restart the whole environment.
  const { status, error, loadAgain } = useLoad(
    'competitionAchievements',
    loadCompetitionAchievements(customerId, userId, competitionId),
  );
  // Undefined until the achievements have arrived, or if they hold no entry for this learner.
  const own = useAppSelector(selectCompetitionAchievements).find(({ id }) => sameId(id, userId));

  function list() {
    if (status === 'loading') return <Spinner />;
    // After a failure without an entry, the learner can retry. If loading succeeded but gave no
    // entry, this returns false and React draws nothing. An entry that is already in the store
    // stays on show even if a later request fails.
    if (!own)
      return (
        status === 'failed' && (
          <RetryMessage text={t('vyx.achie.notloaded')} error={error} onRetry={loadAgain} />
        )
      );
    if (own.achievements.length === 0) {
      return <h2 className="Achievements__notfound">{t('vyx.achie.notfound')}</h2>;
    }
    // With three achievements, one of them completed, the switch reduces three rows to one. With
    // none completed it leaves nothing, which gets a message of its own, as the environment does
    // have achievements.
    const shown = own.achievements.filter(({ completed }) => !isOnlyUnlocked || isTrue(completed));
    if (shown.length === 0) return <EmptyState icon="trophy" text={t('vyx.achie.noneunlocked')} />;
    return shown.map(({ id, name, description, imageUrl, achievementDate }) => (
      <AchievementItem
        key={id}
        name={name}
        description={description}
        img={imageUrl}
        unlockedIn={achievementDate}
        inline
      />
    ));
  }

  return (
    <div className={classNames('Achievements', isExpanded && 'Achievements--expandedView')}>
      <EditorShortcut place="environmentAchievements" facts={{ competitionId: editedId }} />
      <Panel>
        <header className="Achievements__header">
          <h1 className="Achievements__header__title">{t('vyx.achie.title')}</h1>
          <ToggleSwitch
            size="sm"
            label={t('vyx.achie.onlyunlocked')}
            checked={isOnlyUnlocked}
            onChange={setIsOnlyUnlocked}
          />
        </header>
        <div className="Achievements__body">
          <div className="Achievements__body__items Achievements__body__items--list">{list()}</div>
        </div>
      </Panel>
    </div>
  );
}
