/*
 * Shows a single button at first and, after a click, three selects that narrow each other down to
 * one module. The state `chosen` decides between the two views: undefined means closed, an object
 * means open, and its fields are the choices made so far. A successful link closes the panel and
 * calls `onLinked`. A refusal keeps the panel open with a message that leads to the screen for a
 * new module, and an error keeps the choice for another try.
 */
import { useState } from 'react';
import { Link, useLocation } from 'react-router';
import { logFailure } from '~/core/log';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { roundKindOf } from '~/data/activityTypeTable';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import type { Within } from '../kit/choices/choices';
import { RecordSelect } from '../kit/choices/RecordSelect';
import { useOpenWork } from '../kit/host/useOpenWork';
import { useSaving } from '../kit/host/useSaving';
import { screenInUse } from '../screensV2';
import { linkToModule } from './linkToModule';
import './ActivityFormRelationshipsAdd.css';

interface RelationshipsAddProps {
  activityId: number;
  /**
   * Sent along with the link, and also decides whether a second module is possible at all.
   */
  activityTypeId: string;
  /** true if a module holds the activity already */
  isPlaced: boolean;
  /**
   * Called after a successful link only, so that the parent can load its list again.
   */
  onLinked: () => void;
}

/** Adds the activity to a module, chosen by environment and track. */
export function ActivityFormRelationshipsAdd(props: RelationshipsAddProps) {
  const { activityId, activityTypeId, isPlaced, onLinked } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { pathname } = useLocation();
  const newRound = useAppSelector((state) => screenInUse(state, 'round/add'));
  const [chosen, setChosen] = useState<Within>();
  // True after `linkToModule` has turned the module down. It also blocks the add button until
  // another choice resets it.
  const [isRefused, setIsRefused] = useState(false);
  const { isSaving, saving, wait } = useSaving();
  // An opened panel without a chosen environment doesn't count as unsaved work.
  useOpenWork({ hasChanges: () => Boolean(chosen?.competitionId), saving });

  // Replaces the whole selection, so callers pass the levels that stay valid. Changing the
  // environment passes only `competitionId` and so drops track and module; changing the track
  // keeps the environment and drops the module. A call without an argument closes the panel.
  function choose(next?: Within) {
    setIsRefused(false);
    setChosen(next);
  }
  // This early return has to stay below all hooks, since React needs the same hooks in the same
  // order whether the panel is open or closed.
  if (!chosen) {
    // The button is disabled for an activity that is already placed and whose type has a module
    // kind of its own. Types for which `roundKindOf` gives undefined can go into further modules.
    return (
      <div className="ActivityFormRelationshipsAdd__open">
        <Button
          look="outlined"
          size="small"
          icon="plus"
          disabled={isPlaced && roundKindOf(activityTypeId) !== undefined}
          clickHandler={() => choose({})}
        >
          {t('vyx.admin.ActivityFormRelationships.BtnAddMission')}
        </Button>
      </div>
    );
  }

  const { competitionId, trackId, roundId } = chosen;
  async function link() {
    // `trackId` isn't needed for the link itself. It serves the selects and the address in the
    // refusal message.
    if (!competitionId || !roundId) return;
    try {
      const isLinked = await dispatch(linkToModule({ activityId, activityTypeId, competitionId, roundId }));
      // A refusal is a falsy result, not an exception. Returning here keeps `chosen`, from which
      // the message's link takes the environment and track.
      if (!isLinked) return setIsRefused(true);
      choose();
      onLinked();
    } catch (error) {
      // People have already seen the error message. Keep the chosen module, so that they can try again.
      logFailure(error);
    }
  }
  // Changes only the type for the compiler: a value that arrives as the string '201' stays a
  // string.
  const idOf = (value: unknown) => value as string | number | null;
  return (
    <div className="ActivityFormRelationshipsAdd">
      <div className="ActivityFormRelationshipsAdd__choices">
        <RecordSelect
          of="competitionId"
          value={competitionId}
          onChange={(value) => choose({ competitionId: idOf(value) })}
        />
        <RecordSelect
          of="trackId"
          within={chosen}
          value={trackId}
          onChange={(value) => choose({ competitionId, trackId: idOf(value) })}
        />
        <RecordSelect
          of="roundId"
          within={chosen}
          value={roundId}
          onChange={(value) => choose({ competitionId, trackId, roundId: idOf(value) })}
        />
      </div>
      {isRefused && (
        <MessageAlert type="danger">
          {t('vyx.admin.ActivityFormRelationships.MessageAlert')}{' '}
          <Link className="text-bold" to={pathname + editorQuery(newRound, { competitionId, trackId })}>
            {t('vyx.admin.ActivityFormRelationships.BtnClick')}
          </Link>{' '}
          {t('vyx.admin.ActivityFormRelationships.MessageAlertNewCompetitionOrTrack')}
        </MessageAlert>
      )}
      <div className="ActivityFormRelationshipsAdd__buttons">
        <Button size="small" disabled={!roundId || isRefused || isSaving} clickHandler={() => wait(link())}>
          {t('vyx.admin.ActivityFormRelationships.AddButton')}
        </Button>
        <Button look="outlined" size="small" clickHandler={() => choose()}>
          {t('vyx.admin.ActivityFormRelationships.BtnCancel')}
        </Button>
      </div>
    </div>
  );
}
