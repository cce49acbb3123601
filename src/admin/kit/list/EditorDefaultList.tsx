/*
 * Puts a list screen together from filters, search, switches, buttons and rows, and decides which
 * of them the present state allows. Filters and rows come in as props; each control calls
 * `changeFilters`, and the new filters come back as props. `useSight` keeps the page and selection
 * in step with them, and the selection goes on to the bulk buttons. Links are removed by
 * `useOfferedWays` before any part sees the list, so rows, buttons and the empty message agree on
 * what is offered.
 */
import { useState } from 'react';
import type { Loading } from '~/core/requests/useLoad';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useFoundCount } from '~/shell/ui/behaviour/useFoundCount';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import type { RowKey, SelectedRow } from '~/shell/ui/table/types';
import { isScreenOffered } from '../../rights';
import { LoadFailed } from '../LoadFailed';
import { textOf } from '../texts';
import './EditorDefaultList.css';
import { EmptyList } from './EmptyList';
import { ListButtons } from './ListButtons';
import { ListFilterBar } from './ListFilterBar';
import { ListRows, PAGE_SIZE } from './ListRows';
import { ListSearch } from './ListSearch';
import type { EditorListProps } from './types';
import type { useListFilters } from './useListFilters';

interface ListViewProps<Row extends object>
  extends EditorListProps<Row>,
    ReturnType<typeof useListFilters>,
    Partial<Loading> {
  /** must stay the same array until the records change */
  rows: Row[];
}

/**
 * The open page and the rows selected on it. Changed filters lead to page 1; a reload keeps the page and
 * those selected rows that still exist.
 */
function useSight<Row extends object>(rows: Row[], filters: object, { id, isPaged }: EditorListProps<Row>) {
  // The state to return to: the present rows and filters, page 1 and nothing selected. The rows
  // and filters are stored to notice, in a later render, that they have changed.
  const start = { rows, filters, page: 1, selected: [] as SelectedRow<Row>[] };
  const [sight, setSight] = useState(start);
  // An empty list still has page 1.
  const lastPage = Math.ceil(rows.length / PAGE_SIZE) || 1;
  // Setting state while rendering makes React render again before anything is shown, so new rows
  // never appear with an old page or selection. Both checks compare by identity: filters or rows
  // that are a new object in every render would never settle. Filters come first because they
  // reset the page even if the rows have changed too.
  if (sight.filters !== filters) setSight(start);
  else if (sight.rows !== rows) {
    // A reload can shorten the list: on page 3 of 21 rows, losing one leaves 20 rows and two
    // pages, so page 2 opens.
    const page = Math.min(sight.page, lastPage);
    const keys = new Set(sight.selected.map(({ key }) => key));
    // Only rows of the open page can stay selected, so that no bulk action reaches a row out of
    // sight. With ten rows a page, page 2 is `slice(10, 20)`. A selected row that has moved to
    // another page is dropped.
    const inSight = isPaged ? rows.slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE) : rows;
    const onPage = keys.size ? inSight : [];
    // Builds the selection from the new rows instead of keeping the old ones, so that bulk actions
    // get the reloaded values.
    const selected = onPage.map((row) => ({ ...row, key: row[id] as RowKey }));
    setSight({ ...start, page, selected: selected.filter(({ key }) => keys.has(key)) });
  }
  return {
    ...sight,
    // Starts from `start`, so opening a page also clears the selection.
    openPage: (page: number) => setSight({ ...start, page }),
    select: (selected: SelectedRow<Row>[]) => setSight({ ...sight, selected }),
  };
}

/** Removes the links to screens that this administrator may not open. */
function useOfferedWays<List extends Pick<EditorListProps<never>, 'add' | 'edit'>>(list: List): List {
  // An `add` that is a function leads to no screen and needs no right here. The selectors return
  // booleans, so a store change that leaves the rights as they are causes no render.
  const { add, edit } = list;
  const canAdd = useAppSelector((state) => typeof add !== 'object' || isScreenOffered(state, add.command));
  const canEdit = useAppSelector((state) => !edit || isScreenOffered(state, edit.command));
  return { ...list, add: canAdd ? add : undefined, edit: canEdit ? edit : undefined };
}

/** Shows the filters, buttons and rows of a list in the administration. */
export function EditorDefaultList<Row extends object>(props: ListViewProps<Row>) {
  // Without a `status` the rows count as loaded, which suits screens that hold their records
  // themselves.
  const {
    rows,
    filters,
    changeFilters,
    status = 'loaded',
    isRefreshing,
    error,
    loadAgain,
    narrowedBy = [],
    ...given
  } = props;
  const list = useOfferedWays(given);
  const { testId = '', search, beforeList, canLoadAll, required = [], switches = [] } = list;
  const t = useTranslate();
  const isSubmitting = useAppSelector((state) => state.ui.isSubmitting);
  const { page, selected, openPage, select } = useSight(rows, filters, props);
  // Before the list has loaded, the rows may be empty or belong to an earlier state, so no count
  // is given.
  useFoundCount(status === 'loaded' ? rows.length : undefined, JSON.stringify(filters));
  // The first required filter without a value, in the order of `required`; an empty string counts
  // as not chosen.
  const missing = required.find((name) => !filters[name]);
  // A number is the size at which a list may have been cut off: with 100, a list of 100 rows
  // offers to load all, one of 99 does not.
  const isPartial = typeof canLoadAll === 'number' ? rows.length >= canLoadAll : canLoadAll;
  // Only activities can be searched before an environment is chosen.
  const isBeforeEnvironment =
    narrowedBy.includes('competitionId') && !narrowedBy.includes('activityTypeId') && !filters.competitionId;
  const buttons = { list, filters, selected, missing, hasRows: rows.length > 0 };

  // The empty message waits for `loaded`, so a list that is loading or has failed is not called
  // empty. During a refresh the rows stay and the spinner covers the screen instead of replacing
  // them.
  return (
    <div
      className={classNames('EditorDefaultList', list.customClass)}
      data-testid={testId}
      id="step1_UserManagement"
    >
      <div className="EditorDefaultList__header" id="step2_UserManagement">
        <ListFilterBar names={narrowedBy} {...{ filters, changeFilters, testId }} />
        {search && !isBeforeEnvironment && (
          <ListSearch
            value={filters.search ?? ''}
            onSearch={(text) => changeFilters({ search: text })}
            placeholder={search}
            testId={`${testId}__Search`}
          />
        )}
        {switches.length > 0 && (
          <div className="EditorDefaultList__customFilters">
            {switches.map(({ name, value, label }) => (
              <ToggleSwitch
                key={name}
                id={name}
                size="xs"
                label={textOf(t, label)}
                checked={filters[name] === value}
                onChange={(isOn) => changeFilters({ [name]: isOn ? value : '' })}
              />
            ))}
          </div>
        )}
        <ListButtons {...buttons} />
      </div>
      {beforeList}
      <div className="EditorDefaultList__list">
        {status === 'loading' && !isRefreshing && <Spinner />}
        {status === 'failed' && loadAgain && <LoadFailed error={error} onRetry={loadAgain} />}
        {/* While a changed list reloads, the old rows stay, so that people keep their place in it. */}
        {(status === 'loaded' || isRefreshing) && rows.length > 0 && (
          <ListRows
            {...{ list, rows, page, selected, filters }}
            onPageChange={openPage}
            onSelect={select}
            onLoadAll={isPartial && !filters.loadAll ? () => changeFilters({ loadAll: 'true' }) : undefined}
          />
        )}
      </div>
      {status === 'loaded' && rows.length === 0 && (
        <EmptyList
          list={list as object as EditorListProps<object>}
          filters={filters}
          isNarrowed={list.isNarrowed || Boolean(filters.search)}
          missing={missing}
        />
      )}
      {status === 'loaded' && rows.length > PAGE_SIZE && (
        <div className="EditorDefaultList__footer">
          <ListButtons {...buttons} isFooter />
        </div>
      )}
      {(isSubmitting || isRefreshing) && <Spinner fullscreen />}
    </div>
  );
}
