/*
 * Lets administrators choose the groups of an environment in two trees: a click in the first adds
 * a group, a click in the second removes one. The form field `group_ids` holds the choice, and
 * both trees and all buttons work on it, so nothing is stored until the form is saved. The store
 * supplies the groups that the administrator manages and those linked to the environment, which
 * may include groups of others. The rules for groups above and below the clicked one come from
 * `groupSelection`; this component adds that groups of others stay.
 */
import { unionBy } from 'es-toolkit';
import { useDeferredValue, useMemo } from 'react';
import { useController, useWatch } from 'react-hook-form';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Treeview } from '~/shell/ui/tree/Treeview';
import { treeOf } from '../../people/groups';
import { isScreenOffered } from '../../rights';
import type { EnvironmentValues, LinkedGroup } from '../environments';
import './GroupsTab.css';
import { linkTo } from './groupLinks';
import { withAllGroups, withGroup, withoutGroup } from './groupSelection';
import { LinkHelp } from './LinkHelp';

/**
 * One shared array, so that it stays the same object from render to render; a new `[]` each time
 * would look like changed data to the trees.
 */
const NONE: never[] = [];

/**
 * With more groups than this, the tree of the company's groups doesn't highlight those in the environment,
 * because each click would take too long.
 */
const MAX_MARKED = 500;

interface GroupTreesProps {
  /** style class of the classic editor, or of the V2 editor */
  block: 'CompetitionFormGroups' | 'CompetitionFormGroupsV2';
}

/** Shows the company's groups beside those whose people take part in the environment. */
function GroupTrees({ block }: GroupTreesProps) {
  const t = useTranslate();
  const { field } = useController<EnvironmentValues, 'group_ids'>({ name: 'group_ids' });
  const competitionId = useWatch<EnvironmentValues, 'competition_id'>({ name: 'competition_id' });
  /** the groups that the administrator manages */
  const managed = useAppSelector((state) => selectResults(state, 'groups'));
  const links = useAppSelector((state) => selectResults(state, 'competitionGroups'));
  // Inactive groups can't be added any more, but those in the environment can be removed.
  const groups = useMemo(() => treeOf(managed.filter(({ status }) => status)), [managed]);
  const managedIds = useMemo(() => new Set(managed.map(({ group_id }) => group_id)), [managed]);
  // `unionBy` keeps the first record for an id, so the managed record wins over the linked one.
  // Linked groups that the administrator doesn't manage are added after them.
  const known = useMemo(
    () => unionBy<LinkedGroup, number>(managed, links, ({ group_id }) => group_id),
    [managed, links],
  );
  // The groups in the environment, as rows for the second tree. Ids without a record in `known`
  // are not shown, but they stay in the field.
  const chosen = useMemo(() => {
    const ids = new Set(field.value);
    const linksById = new Map(links.map((group) => [group.group_id, linkTo(group, competitionId)]));
    return known
      .filter(({ group_id }) => ids.has(group_id))
      .map((group) => {
        const link = linksById.get(group.group_id);
        // A group whose parent isn't in the environment moves to the top level, as its parent is
        // missing from this tree. With 2 and 4 chosen and 4 below 3, group 4 gets `null`; once 3
        // is chosen too, 4 appears below it.
        const parent_group_id = ids.has(group.parent_group_id ?? 0) ? group.parent_group_id : null;
        return {
          ...group,
          parent_group_id,
          isFixed: !managedIds.has(group.group_id),
          customRenderBeforeLabel: link && {
            help: (tabIndex: number) => <LinkHelp {...link} tabIndex={tabIndex} />,
          },
        };
      });
  }, [known, managedIds, links, competitionId, field.value]);

  // Deferred, so that the page stays usable while thousands of groups are drawn.
  const shownGroups = useDeferredValue(groups, NONE);
  // Only the trees get the deferred lists. The counts in the titles and the click handlers use the
  // current ones, so a click never works on an outdated choice.
  const shownChosen = useDeferredValue(chosen, NONE);
  const openEditor = useEditorRoute();
  const mayAdd = useAppSelector((state) => isScreenOffered(state, 'group/add'));
  const tree = { keyField: 'group_id', parentKeyField: 'parent_group_id', labelField: 'name' };
  // Searches only the active groups, so inactive ones above or below the clicked group are not
  // added with it.
  const add = (id: unknown) => field.onChange(withGroup(groups, field.value, Number(id)));
  /**
   * Removes all groups except `ids` and those that the administrator doesn't manage, which the service keeps.
   */
  const keep = (ids: number[]) =>
    field.onChange(field.value.filter((id) => ids.includes(id) || !managedIds.has(id)));
  // Searches `known` instead of `groups`, so that inactive groups below the removed one go, too.
  // `keep` then retains those of others: with 11 and 12 chosen and only 12 managed, removing 12
  // leaves 11.
  const remove = (id: unknown) => keep(withoutGroup(known, field.value, Number(id)));
  return (
    <div className={block}>
      <MessageAlert type="info">
        {t('vyx.admin.CompetitionFormGroups.CompetitionFormGroups')}
        {chosen.some(({ isFixed }) => isFixed) && ` ${t('vyx.admin.CompetitionFormGroups.OthersGroups')}`}
      </MessageAlert>
      <div className={`${block}__header`}>
        <Button
          size="small"
          look="outlined"
          clickHandler={() => field.onChange(withAllGroups(groups, field.value))}
        >
          {t('vyx.admin.CompetitionFormGroups.AddAll')}
        </Button>
        <Button size="small" look="outlined" clickHandler={() => keep([])}>
          {t('vyx.admin.CompetitionFormGroups.RemoveAll')}
        </Button>
      </div>
      <div className={`${block}__Treeview`}>
        <Treeview
          {...tree}
          testId={`${block}__GroupList`}
          data={shownGroups}
          selected={groups.length > MAX_MARKED ? NONE : shownChosen}
          title={`${t('vyx.admin.CompetitionFormGroups.LblParentGroup')} (${groups.length})`}
          enableSearch
          onAdd={mayAdd ? () => openEditor('group/add') : undefined}
          hideIdColumn
          selectAction={add}
          defaultAction={add}
        />
        <Treeview
          {...tree}
          testId={`${block}__CompetitionGroupList`}
          data={shownChosen}
          title={`${t('vyx.admin.CompetitionFormGroups.LblParentGroupCompetition')} (${chosen.length})`}
          hideIdColumn
          customRenderBeforeLabel
          unselectAction={remove}
          defaultAction={remove}
        />
      </div>
    </div>
  );
}

/**
 * Both editors share the same behaviour; only the style classes and the test ids made from `block`
 * differ.
 */
export const FirstGroupsTab = () => <GroupTrees block="CompetitionFormGroups" />;

export const GroupsTab = () => <GroupTrees block="CompetitionFormGroupsV2" />;
