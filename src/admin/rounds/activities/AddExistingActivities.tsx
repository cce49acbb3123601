/*
 * Offers existing activities in a picker and adds the chosen ones to a module. The activities are
 * loaded into the store, narrowed by what the module already holds and by the switch for unused
 * ones, and given a readable type before PickRecords shows them. Searching and choosing are left
 * to PickRecords; the choice comes back through onPick, which stores it with addPlaced.
 */
import { useMemo, useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { activityTypeLabel, roundKindOf } from '~/data/activityTypeTable';
import { MAX_TAKE } from '~/data/listConstants';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import { loadActivities } from '../../activities/activities';
import { PickRecords } from '../../kit/list/PickRecords';
import { textOf } from '../../kit/texts';
import { useScreenLoad } from '../../kit/useScreenLoads';
import { addPlaced } from './changePlaced';

interface AddExistingActivitiesProps {
  roundId: string;
  competitionId?: string;
  /**
   * activities already in the module; types that must be alone in a module are only offered if there are none
   */
  placed: { activity_id: number }[];
  onClose: () => void;
}

export function AddExistingActivities({
  roundId,
  competitionId,
  placed,
  onClose,
}: AddExistingActivitiesProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // While this is on, only activities that belong to no module at all are offered.
  const [isUnused, setIsUnused] = useState(false);
  const { customerId } = useAppSelector(selectIdentity);
  // MAX_TAKE bounds the request, and the narrowing below happens in the browser, so only
  // activities within that limit can be found here.
  const loading = useScreenLoad('activities', loadActivities(customerId, { take: MAX_TAKE }));
  const activities = useAppSelector((state) => selectResults(state, 'activities'));
  // An activity already in the module is left out, and so is one whose type has a round kind as
  // soon as the module holds anything. If activity 7 is placed, 7 disappears along with every
  // activity of such a type; in an empty module all of them stay. The list is computed again when
  // the placed activities change, so additions drop out of it.
  const rows = useMemo(() => {
    const present = new Set(placed.map(({ activity_id }) => activity_id));
    return activities
      .filter(
        ({ activityId, activityType }) =>
          !present.has(activityId) && (!present.size || !roundKindOf(activityType.activityTypeId)),
      )
      .filter(({ totalOfRounds }) => !isUnused || totalOfRounds === 0)
      .map((activity) => ({
        ...activity,
        displayActivityType: textOf(t, activityTypeLabel(activity.activityType.activityTypeId)),
      }));
  }, [activities, placed, isUnused, t]);

  return (
    <PickRecords
      {...loading}
      block="RoundFormActivitiesButtonsAddExisting"
      title={t('vyx.admin.RoundFormActivitiesButtonsAddExisting.TitleAddExistingActivity')}
      placeholder={t('vyx.admin.RoundFormActivitiesButtonsAddExisting.PlaceholderSearchForId')}
      action={t('vyx.admin.RoundFormActivitiesButtonsAddExisting.BtnAddActivity')}
      rows={rows}
      id="activityId"
      name="title"
      columns={{
        activityId: { label: '#' },
        title: { label: t('vyx.admin.RoundFormActivitiesButtonsAddExisting.Name') },
        displayActivityType: {
          label: t('vyx.admin.RoundFormActivitiesButtonsAddExisting.Type'),
          customClass: 'label-light',
        },
        totalOfRounds: {
          label: t('vyx.admin.RoundFormActivitiesButtonsAddExisting.TotalOfRounds'),
          customClass: [{ 'label-danger': { equal: 0 }, 'label-light': { notequal: 0 } }],
        },
      }}
      searched={SEARCHED}
      empty={{
        title: t('vyx.admin.RoundFormActivitiesButtonsAddExisting.Filter.NoActivitiesWereFound'),
        description: t(
          'vyx.admin.RoundFormActivitiesButtonsAddExisting.Filter.NoActivitiesWereFound.Description',
        ),
      }}
      filter={
        <ToggleSwitch
          size="xs"
          label={t('vyx.admin.RoundFormActivitiesButtonsAddExisting.LblActivityWithoutBond')}
          checked={isUnused}
          onChange={setIsUnused}
        />
      }
      onPick={async (chosen) => {
        // addPlaced reports refusals through its result instead of throwing. The error turns a
        // falsy result into a rejected promise, which is how the picker can learn that the choice
        // wasn't fully stored.
        const isDone = await dispatch(addPlaced(roundId, competitionId, chosen));
        if (!isDone) throw new Error('Some were refused.');
      }}
      onClose={onClose}
    />
  );
}

/**
 * Kept outside the component so that the array is the same on each render. The statement is
 * searched too although no column shows it, so a row may match on text that isn't visible.
 */
const SEARCHED: ('title' | 'activityId' | 'statement')[] = ['title', 'activityId', 'statement'];
