/*
 * Shows the bulk actions for the selected rows and the button that adds a record, above a list and
 * again below a long one. `useAddAction` turns the list's `add` into a link or a click handler and
 * `chooseFirst` words the hint about a missing filter; the message for an empty list uses both
 * too. Bulk actions receive the selected rows as they are, after a confirmed question if the
 * action has one.
 */
import { pick } from 'es-toolkit';
import { useLocation } from 'react-router';
import { useAppDispatch } from '~/core/store/store';
import { type Translate, useTranslate } from '~/core/translation/translate';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { AlertOnboarding } from '../../tour/AlertOnboarding';
import { choices } from '../choices/choices';
import { placesAround } from '../places';
import { textOf } from '../texts';
import { recordName } from './actions';
import { askAbout } from './askAbout';
import type { EditorListProps, ListFilterName } from './types';
import { idsOf, type ListFilters } from './useListFilters';

type Add = EditorListProps<object>['add'];

/** Props of the add button: a link to the screen for a new record, or a click handler. */
export function useAddAction(add: Add, filters: ListFilters) {
  const { pathname } = useLocation();
  // Without a screen to open there is no link, and the button only has the handler, if any.
  if (!add || typeof add === 'function') return { clickHandler: add };
  const { command, params, takes = [], onOpen } = add;
  // Later parts win: the ids of the places around the new record, then the filters named in
  // `takes`, then the fixed `params`. For `track/add`, a list filtered by environment 201 and a
  // track passes on only `competitionId=201`.
  const start = { ...placesAround(command, idsOf(filters)), ...pick(filters, takes), ...params };
  return {
    link: pathname + editorQuery(command, start),
    clickHandler: onOpen,
    callClickHandlerOnAddAction: onOpen !== undefined,
  };
}

/** Text such as "Choose first: Environment". */
export function chooseFirst(t: Translate, filter: ListFilterName) {
  // A choice without a `name` is called by its `none` text.
  const { name, none = '' } = choices[filter];
  return `${t('vyx.admin.EditorDefaultList.ChooseFirst')} ${t(name ?? none)}`;
}

interface ListButtonsProps<Row extends object> {
  list: EditorListProps<Row>;
  filters: ListFilters;
  /**
   * Rows of the open page only, as opening another page clears the selection.
   */
  selected: Row[];
  hasRows: boolean;
  /** required filter that is not chosen yet; the add button waits for it */
  missing?: ListFilterName;
  /** true for the second row of buttons, below a long list */
  isFooter?: boolean;
}

export function ListButtons<Row extends object>(props: ListButtonsProps<Row>) {
  const { list, filters, selected, hasRows, missing, isFooter } = props;
  const { bulkActions = [], testId = '' } = list;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // One record is enough for the question, which names it only if it is the sole one selected.
  // With nothing selected, `first` is undefined and no name is worked out.
  const [first] = selected;
  const meant = { count: selected.length, name: first && recordName(list, first) };
  const add = useAddAction(list.add as Add, filters);
  // An empty list offers no bulk actions, and those marked `isOnTopOnly` are left out of the
  // footer.
  const offered = bulkActions.filter(({ isOnTopOnly }) => hasRows && !(isFooter && isOnTopOnly));

  // Both rows of buttons can be on the screen at once, so ids and test ids are given only to the
  // upper one, which keeps them unique. A bulk button stays disabled with nothing selected or if
  // `allows` returns exactly false; undefined does not block it. The hint about the missing filter
  // needs rows, because an empty list shows the same hint in its own message.
  return (
    <div className="EditorDefaultList__header__buttons">
      {offered.length > 0 && (
        <div className="EditorDefaultList__bulk">
          {offered.map(({ label, question, loss, run, allows, testId: ownId, icon, look }) => (
            <Button
              key={label}
              icon={icon}
              look={look}
              size="small"
              testId={isFooter || !ownId ? undefined : testId + ownId}
              disabled={selected.length === 0 || allows?.(selected) === false}
              clickHandler={() =>
                question ? dispatch(askAbout(question, meant, () => run(selected), loss)) : run(selected)
              }
            >
              {`${textOf(t, label)} (${selected.length})`}
            </Button>
          ))}
        </div>
      )}
      {list.add && missing && hasRows && (
        <span className="EditorDefaultList__missing">{chooseFirst(t, missing)}</span>
      )}
      {list.add && (
        <AlertOnboarding
          leadsTo={typeof list.add === 'object' ? list.add.command : undefined}
          position="bottom-left"
          className="divAlertOnboarding"
        >
          <Button
            {...add}
            id={isFooter ? undefined : 'step4_UserManagement'}
            testId={isFooter ? undefined : `${testId}__BtnAdd`}
            size="small"
            icon="plus"
            disabled={missing !== undefined}
          >
            {textOf(t, list.label)}
          </Button>
        </AlertOnboarding>
      )}
      {list.buttons}
    </div>
  );
}
