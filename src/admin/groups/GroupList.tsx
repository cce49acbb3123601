/*
 * Shows the tree of groups with buttons to add and delete, and remembers which groups are ticked.
 * The filters hold the status and search that decide what is loaded. The typed text runs ahead of
 * them: it goes to the tree at once and reaches the filters after a pause. A deletion asks first;
 * once it is done, the deleted ids leave the ticks and the list is loaded again.
 */
import { useMemo, useState } from 'react';
import { sameId } from '~/core/legacy';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTimeout } from '~/core/time/useTimeout';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { useOpenedRecord } from '~/shell/ui/behaviour/useOpenedRecord';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import type { NodeId } from '~/shell/ui/tree/types';
import { LoadFailed } from '../kit/LoadFailed';
import { deletionOf, runAction } from '../kit/list/actions';
import { askAbout } from '../kit/list/askAbout';
import { useListFilters } from '../kit/list/useListFilters';
import { useScreenLoad } from '../kit/useScreenLoads';
import { type GroupRecord, loadGroups, selectGroups } from '../people/groups';
import './GroupList.css';
import { GroupTree } from './GroupTree';

const TYPING_PAUSE_MS = 700;

/**
 * Typed by the id alone, so that `remove` can pass rows built from nothing but ids.
 */
const DELETION = deletionOf<{ group_id: NodeId }>(
  {
    question: 'vyx.admin.GroupList.deleteGroups',
    loss: 'vyx.admin.GroupList.DeletionLoss',
    path: 'groups/deleteGroups',
    param: 'groupIds',
  },
  'group_id',
);

function useGroups({ status, search }: Record<string, string>) {
  const { customerId } = useAppSelector(selectIdentity);
  // Any status other than `all`, even a missing one, loads the active groups.
  const load = loadGroups(customerId, {
    status: status === 'all' ? 'all' : 'active',
    search,
    getOnlyGroupsWithoutChildren: false,
  });
  const loading = useScreenLoad('groups', load);
  const groups = useAppSelector(selectGroups);
  // Keeps the tree and the search field on the screen while a search runs.
  const [isThere, setIsThere] = useState(false);
  // React allows a component to set its own state while rendering, and the check of `isThere`
  // keeps this from looping. The flag isn't reset, so later loads leave the tree in place.
  if (loading.status === 'loaded' && !isThere) setIsThere(true);
  return { ...loading, load, groups, isThere };
}

export default function GroupList() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  const { filters, changeFilters } = useListFilters('group/all');
  const { load, groups, isThere, status, error, loadAgain } = useGroups(filters);
  const { search = '' } = filters;
  const [text, setText] = useState(search);
  // While the text equals the search in force there is nothing to apply, so the delay is `null`.
  useTimeout(() => changeFilters({ search: text }), text === search ? null : TYPING_PAUSE_MS, text);
  const { openedId, noteOpened } = useOpenedRecord();
  const [ticked, setTickedIds] = useState<string[]>([]);
  // Groups hidden by a search count as not ticked, so that nobody deletes them unseen.
  const tickedIds = useMemo(() => {
    // Compares with the typed text, not with the search in force. With "Torre" typed, "Cafeterias"
    // stops counting before the service has answered. Empty text matches each group.
    const isFound = ({ name }: GroupRecord) => name.toLowerCase().includes(text.toLowerCase());
    const shown = new Set(groups.filter(isFound).map(({ group_id }) => String(group_id)));
    // A hidden group stays in `ticked`, so it counts again when the text is cleared, unless a tick
    // made meanwhile has replaced the list.
    return ticked.filter((id) => shown.has(id));
  }, [ticked, groups, text]);
  const isSubmitting = useAppSelector(({ ui }) => ui.isSubmitting);

  // Serves the button, which passes the ticked ids as strings, and the delete icon of a single
  // row. Ids are therefore compared through `sameId` or as strings.
  function remove(ids: NodeId[]) {
    const rows = ids.map((group_id) => ({ group_id }));
    // The question gets the name of the first group only, along with the count; the name is
    // undefined if that group is no longer in the list.
    const first = groups.find(({ group_id }) => sameId(group_id, ids[0]));
    const onRemoved = () => {
      // The updater sees the newest ticks, not those from when the question was asked. Deleting
      // one row by its icon leaves the ticks of the others alone.
      setTickedIds((ticked) => ticked.filter((id) => !ids.map(String).includes(id)));
      loadAgain();
    };
    // Passed as a function, so nothing is built before the action calls it. It uses the same load
    // as the list, with its status and search.
    const traceOf = () => traceRemoved(load, ({ group_id }: GroupRecord) => group_id, ids);
    const run = () => dispatch(runAction(DELETION.run(rows, filters, traceOf), onRemoved));
    dispatch(askAbout(DELETION.question, { count: ids.length, name: first?.name }, run, DELETION.loss));
  }

  // Must come before the check of `isThere`: if the first load fails, the flag is still false, and
  // the spinner would hide the error and its retry button.
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  if (!isThere) return <Spinner />;
  return (
    <div className="GroupList">
      <div className="GroupList__header">
        <Button
          look="danger"
          size="small"
          icon="trash-alt"
          testId="GroupList__BtnDelete"
          disabled={tickedIds.length === 0}
          clickHandler={() => remove(tickedIds)}
        >
          {`${t('vyx.admin.GroupList.BtnDeleteGroup')} (${tickedIds.length})`}
        </Button>
        <Button
          id="step2_GroupManagement"
          size="small"
          icon="plus"
          testId="GroupList__BtnAdd"
          clickHandler={() => openEditor('group/add')}
        >
          {t('vyx.admin.GroupList.BtnAddGroup')}
        </Button>
      </div>
      <div id="step1_GroupManagement">
        <GroupTree
          title={t('vyx.admin.GroupList.Title')}
          groups={groups}
          searchText={text}
          onTextChanged={setText}
          initialStatus={filters.status === 'all' ? 'all' : 'active'}
          onStatusChange={(next) => changeFilters({ status: next, search: text })}
          tickedIds={tickedIds}
          onTick={setTickedIds}
          openedId={openedId}
          onOpen={(groupId) => {
            noteOpened(groupId);
            openEditor('group/edit', { groupId });
          }}
          onAddBelow={(parentGroupId) => openEditor('group/add', { parentGroupId })}
          onDelete={(id) => remove([id])}
        />
      </div>
      {isSubmitting && <Spinner fullscreen />}
    </div>
  );
}
