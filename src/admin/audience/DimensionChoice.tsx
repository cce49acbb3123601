/*
 * Edits the single criterion of a dimension: a relation, which becomes the key, and the ids of the
 * records it applies to. `DimensionChoice` holds the relation and writes the key, `Options` loads
 * or translates the records and reports ids, and `GroupOptions` does the ticking where records
 * form a tree. The ids come from the caller's `chosen` on each render, while the tree keeps only
 * its starting ticks. Mount it with a new `key` for another dimension, since the relation is read
 * from `chosen` just once.
 */
import { useState } from 'react';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Select } from '~/shell/ui/inputs/Select';
import { Treeview } from '~/shell/ui/tree/Treeview';
import { LoadFailed } from '../kit/LoadFailed';
import { type DimensionFilter, type Id, idsIn } from './criteria';
import { optionRequests } from './dimensionOptions';
import { type DimensionName, type DimensionOption, dimensions } from './dimensions';
import type { FilterOffer, UserColumn } from './filterOffer';
import { OptionTable } from './OptionTable';

interface DimensionChoiceProps {
  name: DimensionName;
  offer: FilterOffer;
  /** all criteria that the filter has so far */
  filter: DimensionFilter;
  /**
   * ids of the chosen records, under a key that tells how people relate to these, such as
   * `competition_finished`
   */
  chosen: DimensionFilter;
  isEdited: boolean;
  onChange: (chosen: DimensionFilter) => void;
}

/**
 * The one relation without records to pick: it hides the options and is offered only where the
 * offer has `allowsNone`.
 */
const NO_ENVIRONMENT = 'competition_not_participate_any';

/**
 * The order of the keys matters: it is the order of the columns for users when an offer names
 * none.
 */
const USER_COLUMNS: Record<UserColumn, string> = {
  name: 'vyx.admin.AnalyticsFilterModal.Name',
  email: 'vyx.admin.UserList.Email',
  login: 'vyx.admin.UserList.Login',
};

/**
 * Chooses records for a filter, such as tracks, and how the people to find relate to them: whether they take
 * part, have finished or have not.
 */
export function DimensionChoice(props: DimensionChoiceProps) {
  const { name, offer, filter, chosen, isEdited, onChange } = props;
  const t = useTranslate();
  const { relations, needs } = dimensions[name];
  // `chosen` has at most one key. When it is empty, the dimension's own name serves as the
  // relation.
  const [key = name] = Object.keys(chosen);
  const ids = idsIn(chosen, key);
  // Kept in state because an empty `chosen` has no key that could remember which relation was
  // picked.
  const [relation, setRelation] = useState(key);
  const offered = Object.entries(relations ?? {}).filter(
    ([one]) => one !== NO_ENVIRONMENT || offer.dimensions[name]?.allowsNone,
  );

  // Moves the chosen ids to another relation: `{ competition_finished: [4, 7] }` becomes `{
  // [next]: [4, 7] }`. Coming from `NO_ENVIRONMENT`, the 1 stored there is a marker and no
  // record's id, so the choice starts empty, as do the ticks, because `Options` was not rendered
  // meanwhile.
  function relate(next: string) {
    setRelation(next);
    // With `NO_ENVIRONMENT`, the filter finds people who take part in no environment, so there are none to
    // choose.
    if (next === NO_ENVIRONMENT) onChange({ [next]: [1] });
    else onChange(ids.length && relation !== NO_ENVIRONMENT ? { [next]: ids } : {});
  }
  // Some dimensions depend on another criterion. If none of the needed keys has ids in the filter,
  // a warning takes the place of the choice. This looks at `filter`, not at `chosen`, so the other
  // criterion must have been confirmed before.
  if (needs && !needs.keys.some((one) => idsIn(filter, one).length)) {
    return <MessageAlert type="warning">{t(needs.text)}</MessageAlert>;
  }
  return (
    <>
      {relations && offer.isDetailed && (
        <Select
          id={`filter_${name}`}
          size="medium"
          label={t('vyx.all.input.filter')}
          options={offered.map(([value, { label }]) => ({ value, label: t(label) }))}
          value={relation}
          disabled={isEdited}
          onChange={({ target }) => relate(target.value)}
        />
      )}
      {relation !== NO_ENVIRONMENT && (
        <Options {...props} ids={ids} onChange={(next) => onChange({ [relation]: next })} />
      )}
    </>
  );
}

interface OptionsProps extends Pick<DimensionChoiceProps, 'name' | 'offer' | 'filter'> {
  ids: Id[];
  onChange: (ids: Id[]) => void;
}

function Options({ name, offer, filter, ids, onChange }: OptionsProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const { fixed, column, isTree } = dimensions[name];
  const { isSingle, without = [], columns } = offer.dimensions[name] ?? {};
  // A dimension without an entry in `optionRequests` passes undefined instead of a request, and
  // `data` then falls back to an empty list.
  const {
    data = [],
    status,
    error,
    loadAgain,
  } = useRequest<DimensionOption[]>(optionRequests[name]?.({ customerId, filter }), name);
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  if (status === 'loading') return <Spinner />;

  // Fixed options carry translation keys as names and are translated here; they take precedence
  // over fetched records, whose names are shown as they come.
  const named = fixed?.map((option) => ({ ...option, name: t(option.name) })) ?? data;
  const options = named.filter(({ id }) => !without.includes(id));
  // Ids are compared as text, so that 5 and "5" count as the same record.
  const offered = new Set(options.map(({ id }) => String(id)));
  // Keep chosen records that this administrator can't see, such as groups of other administrators.
  const unseen = isSingle ? [] : ids.filter((id) => !offered.has(String(id)));
  // Puts the unseen ids back on each change, as the table and the tree report only what they show.
  // With ids 3, 8 and 12, of which 12 is not offered, unticking 3 gives [12, 8]. A single choice
  // has no unseen ids, so a new pick replaces the old one.
  const change = (next: Id[]) => onChange([...unseen, ...next]);
  // The offer's columns win, then the full set for users. Other dimensions get one column with the
  // record's name.
  const shown = columns ?? (name === 'user' ? (Object.keys(USER_COLUMNS) as UserColumn[]) : undefined);
  return (
    <>
      {isTree ? (
        <GroupOptions options={options} ids={ids} onChange={change} />
      ) : (
        <OptionTable
          options={options}
          columns={
            shown
              ? Object.fromEntries(shown.map((one) => [one, { label: t(USER_COLUMNS[one]) }]))
              : { name: { label: t(column) } }
          }
          chosen={ids}
          onChange={change}
          isSingle={isSingle}
          hasSearch={!fixed && name !== 'adminProfile'}
        />
      )}
      {unseen.length > 0 && (
        <p className="text-sm">
          {fillPlaceholders(t('vyx.admin.AnalyticsFilterModal.ChosenUnseen'), { count: unseen.length })}
        </p>
      )}
    </>
  );
}

interface GroupOptionsProps extends Pick<OptionsProps, 'ids' | 'onChange'> {
  options: DimensionOption[];
}

/** Choosing a group includes all groups below it. */
function GroupOptions({ options, ids, onChange }: GroupOptionsProps) {
  const t = useTranslate();
  // Renames the properties to those that the tree is told to use. This happens once, which is
  // enough because `Options` renders the tree only after loading has ended.
  const [groups] = useState(() =>
    options.map(({ id, parentId, name }) => ({ group_id: id, parent_group_id: parentId, name })),
  );
  // The ticks at the start. Later changes of `ids` don't flow back into this selection;
  // `checkAction` reports the ticked groups from then on.
  const [first] = useState(() => {
    const chosen = new Set(ids.map(String));
    return groups.filter(({ group_id }) => chosen.has(String(group_id)));
  });
  return (
    <Treeview
      title={t('vyx.admin.AnalyticsFilterModal.LblGroup')}
      data={groups}
      keyField="group_id"
      parentKeyField="parent_group_id"
      labelField="name"
      selected={first}
      hideIdColumn
      enableSearch
      keepsPath
      propagateCheckToChildren
      checkAction={(_event, _group, _ids, chosen) => onChange(chosen.map(({ group_id }) => group_id))}
    />
  );
}
