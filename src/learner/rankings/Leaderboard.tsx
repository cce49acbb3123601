/*
 * Shows the ranking page: a header with the choice of ranking, a path of groups, and a body with
 * people, groups or a message in their place. `useRankings` supplies the choices, and the
 * remembered key picks one of them. `useRankingWalk` turns that choice into rows, steps, filter
 * and opened person, which the header, the path and the body all read. Control flows back through
 * the walk, whose functions open a row, return to an earlier step or start again.
 */
import { useState } from 'react';
import { useParams } from 'react-router';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Panel } from '~/learner/layout/Panel';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { classNames } from '~/shell/ui/display/classNames';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { useFullScreenClasses } from '../layout/useFullScreenClasses';
import { RetryMessage } from '../RetryMessage';
import { Breadcrumb } from './Breadcrumb';
import './Leaderboard.css';
import { LeaderboardGroup } from './LeaderboardGroup';
import { LeaderboardHeader } from './LeaderboardHeader';
import { LeaderboardIndividual } from './LeaderboardIndividual';
import { RankingRules } from './RankingRules';
import { firstChoice, isOfPeople, keyOf, type RankingChoice } from './rankingChoices';
import { useRankings } from './useRankings';
import { useRankingWalk } from './useRankingWalk';

export function Leaderboard() {
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const fullScreenOf = useFullScreenClasses();
  const { choices, top, isReady, hasFailed, error } = useRankings(competitionId);
  // Holds a key and not the choice itself, so the selection survives a new `choices` array. If the
  // key is no longer in the list, the first choice takes over.
  const [chosen, setChosen] = useState<string>();
  const [hasBars, setHasBars] = useState(false);
  const wanted = choices.find((one) => keyOf(one) === chosen) ?? firstChoice(choices);
  // Remains undefined until everything is ready. A first choice taken from a half-loaded list
  // could be replaced by another one as soon as the rest arrives.
  const choice = isReady ? wanted : undefined;
  const walk = useRankingWalk({ competitionId, choice, top });

  function choose(next: RankingChoice) {
    setChosen(keyOf(next));
    // The argument is false for a custom ranking, which has no filter by modules. Ticked modules
    // must not reach its requests.
    walk.restart(!next.custom);
  }

  // The step without a group gets an empty key and the label for the start. Only one step may lack
  // its `groupId`, or the keys would collide.
  const trail = walk.steps.map(({ groupId = '', name }, index) => ({
    key: groupId,
    label: name || t('vyx.leaderboard.start'),
    // Keeps the steps up to and including the clicked one: of three steps, a click on index 1
    // leaves the first two. A click on the last step passes on the same steps again.
    onClick: () => walk.goTo(walk.steps.slice(0, index + 1)),
  }));

  function body(shown: RankingChoice) {
    // Empty strings stand for no filter, so either part alone is enough to count as filtered.
    const isFiltered = Boolean(walk.filter.name || walk.filter.rounds);
    const { ranking, best } = walk;
    if (isOfPeople(shown)) {
      return <LeaderboardIndividual ranking={ranking} best={best} isFiltered={isFiltered} />;
    }
    return (
      <LeaderboardGroup
        ranking={ranking}
        group={walk.group}
        person={walk.person}
        isCustom={Boolean(shown.custom)}
        best={best}
        hasBars={hasBars}
        isFiltered={isFiltered}
        onOpen={walk.open}
        onClosePerson={walk.closePerson}
      />
    );
  }

  // Called only when there is no choice to show, so a failure stays unmentioned while some ranking
  // can still be displayed. The order matters: the warning about permission may appear only after
  // loading has ended without failure and left nothing to choose.
  function instead() {
    if (!isReady) return <Spinner />;
    if (hasFailed) return <RetryMessage text={t('vyx.leaderboard.notloaded')} error={error} />;
    return <MessageAlert type="warning">{t('vyx.leade.permissiondenied')}</MessageAlert>;
  }

  return (
    <div
      className={classNames(
        'Leaderboard',
        fullScreenOf('Leaderboard'),
        isExpanded && 'Leaderboard--expandedView',
      )}
    >
      <EditorShortcut place={choice?.custom ? 'customRankings' : 'groups'} facts={{ competitionId }} />
      <Panel>
        <div className="Leaderboard__header">
          <div className="Leaderboard__header__col1">
            <h1 className="Leaderboard__header__title">{t('vyx.leade.title')}</h1>
          </div>
          {choice && (
            <LeaderboardHeader
              competitionId={competitionId}
              choices={choices}
              choice={choice}
              onChoose={choose}
              walk={walk}
              hasBars={hasBars}
              onBars={setHasBars}
            />
          )}
        </div>
        {choice && (
          <div className="Leaderboard__breadcrumb">
            <RankingRules isOfGroups={!isOfPeople(choice)} />
            {!isOfPeople(choice) && <Breadcrumb items={trail} />}
          </div>
        )}
        {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields */}
        <div
          ref={walk.bodyRef}
          className="Leaderboard__body"
          tabIndex={-1}
          role="group"
          aria-label={walk.person?.name || walk.steps.at(-1)?.name || t('vyx.leade.title')}
        >
          {choice ? body(choice) : instead()}
        </div>
      </Panel>
    </div>
  );
}
