/*
 * Edits the store items that come with an achievement. The environments chosen elsewhere in the
 * form become a string of ids, which decides the items requested; these become the suggestions of
 * each row. Rows live in the form field `achievement_item_store.items_avatar`, and each edit
 * writes a new list to it. Without an environment nothing is shown, and an achievement that was
 * opened with items shows them locked.
 */
import { useMemo, useState } from 'react';
import { useController, useWatch } from 'react-hook-form';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Autocomplete, type Suggestion } from '~/shell/ui/inputs/Autocomplete';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { LoadFailed } from '../kit/LoadFailed';
import { StoreItemThumb } from '../store/StoreItemThumb';
import type { AchievementValues } from './AchievementForm';
import './AchievementFormCriteria.css';
import type { AchievementRewardItem } from './achievementRecords';

interface RewardChoice {
  item_id: number;
  name: string;
  thumb_url: string;
}

/** The store items that achievements may give in the chosen environments. */
function useRewards(competitionId: string) {
  const { customerId } = useAppSelector(selectIdentity);
  const url = `/${customerId}/competitions/store/achievement/itemsbycompetitioncollection`;
  // Without environments there is nothing to ask for, so no request is made.
  const requested = useRequest(
    competitionId
      ? query<{ results?: RewardChoice[] }>({ url, params: { competitionId } }, { silent: true })
      : undefined,
  );
  // Keeps the same array until new data arrives, so that the rows don't get new suggestions on
  // each keystroke.
  const suggestions = useMemo(
    () =>
      (requested.data?.results ?? []).map(
        ({ item_id, name, thumb_url }): Suggestion => ({ id: item_id, label: name, thumb: thumb_url }),
      ),
    [requested.data],
  );
  return { ...requested, suggestions };
}

/**
 * Joins the ids with commas, as the request expects one parameter: environment 7 gives "7", and 3
 * and 5 give "3,5". The single environment wins if it is set. With none the string is empty, which
 * switches off both the request and the section.
 */
const useEnvironmentIds = () => {
  const [one, several] = useWatch<AchievementValues, ['competition_id', 'achievement_competition']>({
    name: ['competition_id', 'achievement_competition'],
  });
  return (one ? [one] : several).join();
};

/**
 * The store items that learners get with the achievement. Stored items can't be changed, since some learners
 * have them.
 */
export function AchievementFormItemStore() {
  const t = useTranslate();
  const competitionId = useEnvironmentIds();
  const { suggestions, status, error, loadAgain } = useRewards(competitionId);
  const { field } = useController<AchievementValues, 'achievement_item_store.items_avatar'>({
    name: 'achievement_item_store.items_avatar',
  });
  const id = useWatch<AchievementValues, 'achievement_id'>({ name: 'achievement_id' });
  const rewards = field.value;
  // Decided on the first render and then kept. If it were computed each time, adding the first
  // item to a stored achievement would lock the row before an item could be chosen. When locked,
  // `inert` keeps the rows from being clicked or focused, and the button for adding is left out.
  const [isLocked] = useState(id !== undefined && rewards.length > 0);
  // Must stay below the hooks, since the environments may be chosen or cleared while the form is
  // open.
  if (!competitionId) return null;

  // `with` copies the list and swaps one row. The position identifies the row, because new rows
  // all start with the item id '0'.
  const change = (place: number, reward: AchievementRewardItem) =>
    field.onChange(rewards.with(place, reward));
  return (
    <div className="FormEngine__Field AchievementFormItemStore">
      <MessageAlert>{t('vyx.admin.AchievementFormCriteria.MessageItemAvatar')}</MessageAlert>
      <h2>{t('vyx.admin.AchievementFormItemStore.LabelItems')}</h2>
      {status === 'loading' && <Spinner />}
      {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
      {status === 'loaded' && (
        <div
          className={isLocked ? 'AchievementFormItemStore__group' : 'AchievementFormItemStore__group_disable'}
          inert={isLocked}
        >
          {rewards.map((reward, place) => (
            <Reward
              // biome-ignore lint/suspicious/noArrayIndexKey: the same may be chosen twice for a moment
              key={place}
              isFirst={place === 0}
              reward={reward}
              suggestions={suggestions}
              onChange={(next) => change(place, next)}
              onRemove={() => field.onChange(rewards.toSpliced(place, 1))}
            />
          ))}
          {!isLocked && (
            <IconClickable
              icon="plus"
              label={t('vyx.admin.AchievementFormItemStore.Add')}
              onClick={() => field.onChange([...rewards, { item_id: '0', incluir_no_avatar: false }])}
            />
          )}
        </div>
      )}
    </div>
  );
}

interface RewardProps {
  /**
   * The first row has no "and" before it.
   */
  isFirst: boolean;
  reward: AchievementRewardItem;
  suggestions: Suggestion[];
  /**
   * Expects the complete reward, so callers spread the old one and change a single field.
   */
  onChange: (reward: AchievementRewardItem) => void;
  onRemove: () => void;
}

/**
 * One row: a picture, a search field, and a checkbox that appears once an item is chosen. Clearing
 * the search sets the id back to '0' and keeps the row, while the button removes the row itself.
 */
function Reward({ isFirst, reward, suggestions, onChange, onRemove }: RewardProps) {
  const t = useTranslate();
  // Compared as text, because an id may be a number in one place and a string such as '0' in
  // another. If the item isn't among the suggestions, for instance after a change of environment,
  // the search field is empty and the picture and checkbox are missing, but the row keeps its id
  // until someone changes it.
  const chosen = suggestions.find((suggestion) => String(suggestion.id) === String(reward.item_id));
  return (
    <div className="AchievementFormItemStore__row itemStoreSelect-Container">
      {!isFirst && <span>{t('vyx.admin.all.And')}</span>}
      {chosen?.thumb && <StoreItemThumb data={{ thumb_url: chosen.thumb }} />}
      <Autocomplete
        offersAll
        placeholder={t('vyx.admin.AchievementForm.CriterionSelect')}
        suggestions={suggestions}
        value={chosen?.id ?? ''}
        onSuggestionSelected={({ id = '0' }) => onChange({ ...reward, item_id: id })}
        onClear={() => onChange({ ...reward, item_id: '0' })}
      />
      {chosen && (
        <Checkbox
          label={t('vyx.admin.AchievementFormItemStore.PutOn')}
          checked={reward.incluir_no_avatar}
          onChange={({ target }) => onChange({ ...reward, incluir_no_avatar: target.checked })}
        />
      )}
      <IconClickable
        icon="times"
        label={`${t('vyx.ui.remove')} ${chosen?.label ?? ''}`.trim()}
        onClick={onRemove}
      />
    </div>
  );
}
