import { useState } from 'react';
import type { FieldValues } from 'react-hook-form';
import { useStore } from 'react-redux';
import { useLocation, useNavigate } from 'react-router';
import { pageOf, placeOf } from '~/core/pages';
import { selectResult } from '~/core/store/entities';
import type { EntityName } from '~/core/store/entityBodies';
import type { AppStore, StoreState } from '~/core/store/store';
import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';
import { Spinner } from '~/shell/ui/Spinner';
import { editorQuery } from '~/shell/useEditorRoute';
import { NOT_FOUND } from '../changeStored';
import type { AnyElement } from '../form/elements';
import { FormEngine, type FormLayout } from '../form/FormEngine';
import { useEditorHost } from '../host/editorHost';
import { LoadFailed } from '../LoadFailed';
import type { ListFilterName } from '../list/types';
import { idsOf } from '../list/useListFilters';
import { placesOf } from '../places';
import { catchUp } from './catchUp';
import type { Together } from './mergeChanges';
import { NoRecord, type NoRecordProps } from './NoRecord';
import { mayBeginSave, type OpenRecord, openRecord, type RecordSave, saveRecordOf } from './saveRecordOf';
import { useEditorAddress } from './useEditorAddress';
import { defineRecordLoad, loadsOfRecord, type RecordLoads, useRecordLoads } from './useRecordLoads';

type Stored<Name extends EntityName> = NonNullable<ReturnType<typeof selectResult<Name>>>;

export interface RecordEditor<Name extends EntityName, Values extends FieldValues, Tab extends string>
  extends Omit<RecordLoads<Name>, 'load'>,
    RecordSave<Values>,
    FormLayout<NoInfer<Values>, Tab> {
  /** the record's load, where it is not simply stored at its `path` */
  load?: RecordLoads<Name>['load'];
  /** the stored record, where it takes more than one load to have it */
  find?: (state: StoreState) => ReturnType<typeof selectResult<Name>>;
  /** what stands in place of a record that is no longer stored */
  gone?: NoRecordProps;
  /** key of why the signed-in administrator may not change this record */
  lockOf?: (record: Stored<Name>, state: StoreState) => string | undefined;
  /** the form's values of a stored record; what its loads have brought beside it is in the store */
  read: (record: Stored<Name>, state: StoreState, address: Record<string, string>) => Values;
  /** fields that are valid only as a whole, such as where a link leads: halves of two people's changes are not mixed */
  together?: Together<Values>;
  /** finds in the stored record what the form has added to its lists, to go on with the ids that it has there */
  recognise?: (own: Values, stored: Values, open: OpenRecord) => Values;
  /** what a new record begins with, perhaps with records that the address names */
  start:
    | Partial<NoInfer<Values>>
    | ((address: Record<string, string>, state: StoreState) => Partial<NoInfer<Values>>);
  /** what a new record lies in: without its id in the address there is nothing to fill in */
  within?: ListFilterName;
  /** style class of the whole screen */
  block?: string;
  /** the screen that shows the saved record, for editors that stay open; without it a save leads back */
  opens?: EditorCommand;
  /** the same for a new record alone: some of it can be given only once it is stored. The next save leads on. */
  opensNew?: EditorCommand;
  /** whether the form stays open after a save, as after an offer that was declined */
  staysOpen?: (values: Values, open: OpenRecord) => boolean;
}

interface Exits {
  id?: string;
  param?: EditorParam;
  kind?: EditorParam;
  opens?: EditorCommand;
  opensNew?: EditorCommand;
}

/** The ways on from a saved record. */
function useExits({ id = '', param, kind, opens, opensNew }: Exits) {
  const { goBack, openInstead } = useEditorHost();
  const location = useLocation();
  const { pathname } = location;
  const navigate = useNavigate();
  const { address, command, isNew } = useEditorAddress(param);
  const withOwn = (values: FieldValues): Record<string, string> => ({
    ...address,
    ...(param && { [param]: values[id] }),
    ...(kind && { [kind]: values[kind] }),
  });

  return {
    /** to the screen that the address asks for, to the record's own, or back to where it was opened */
    leave(values: FieldValues) {
      if (isNew && opensNew) return openInstead(pathname + editorQuery(opensNew, withOwn(values)));
      const { redirect, origin, ...here } = withOwn(values);
      const next = (redirect as EditorCommand | undefined) ?? opens;
      if (!next) return goBack();
      // Tabs and the like are those of this screen.
      const to = pathname + editorQuery(next, placesOf(next, redirect ? idsOf(here) : here));
      if (pageOf(placeOf(to)) === pageOf(location)) return true;
      openInstead(to);
    },
    /** Lets Back lead to a record that was new when its form was left by a link, rather than to an empty form. */
    noteRecord(values: FieldValues) {
      if (!isNew || !values[id]) return;
      navigate(
        pathname + editorQuery(command.replace(/\/add.*/, '/edit') as EditorCommand, withOwn(values)),
        {
          replace: true,
        },
      );
    },
  };
}

/** An editor said once, as a row of data; gives its screen. */
export function recordEditor<Name extends EntityName, Values extends FieldValues, Tab extends string = never>(
  given: RecordEditor<Name, Values, Tab>,
) {
  const load = given.load ?? defineRecordLoad(given.entity, String(given.path));
  const row = {
    ...given,
    load,
    // What a company has only one of is found by its own load, however its creation was answered.
    findNew: given.param
      ? given.findNew
      : { isUnique: true, list: (customerId: string) => load(customerId, '', {}) },
  };
  const {
    read,
    start,
    form,
    elements,
    tabs,
    useTabs,
    tabEvent,
    find = (state) => selectResult(state, row.entity),
    param,
    kind,
    block,
    hasOwnButtons,
  } = row;

  // biome-ignore lint/correctness/noComponentHookFactories: each screen is made once, when its file arrives
  function RecordForm({ record }: { record?: Stored<Name> }) {
    const store = useStore() as AppStore;
    const { address } = useEditorAddress(param);
    const exits = useExits(row);
    const storedRecord = ({ address }: OpenRecord) => ({
      recognise: (own: Values, stored: Values) => row.recognise?.(own, stored, open) ?? own,
      id: row.id,
      isOnly: !param,
      spent: row.spent,
      together: row.together,
      loadsOf: (id: string, own: Values) => {
        const named = { ...address, ...(param && { [param]: id }), ...(kind && { [kind]: own[kind] }) };
        return loadsOfRecord(row, named, store.getState());
      },
      read(state: StoreState) {
        const newest = find(state);
        return newest && read(newest, state, address);
      },
      elements: (typeof elements === 'function' ? elements(store.getState()) : elements) as AnyElement[],
    });
    const [initialValues] = useState(() => {
      const state = store.getState();
      if (record) return read(record, state, address);
      return typeof start === 'function' ? start(address, state) : start;
    });
    const [open] = useState(() => openRecord({ isNew: !record, address }));
    const engine = (
      <FormEngine<Values, Tab>
        {...{ form, elements, tabs, useTabs, tabEvent, hasOwnButtons, initialValues }}
        isNew={!record}
        catchUp={(own, opened, quietly) => catchUp(store, storedRecord(open), open, { own, opened, quietly })}
        mayBegin={(values) => mayBeginSave(row, values, open, store)}
        onSubmit={(values, keep) => store.dispatch(saveRecordOf(row, values, keep, open))}
        onSaved={(values) => row.staysOpen?.(values, open) || exits.leave(values)}
        onLeave={exits.noteRecord}
      />
    );
    return block ? <div className={block}>{engine}</div> : engine;
  }

  // biome-ignore lint/correctness/noComponentHookFactories: the same
  return function RecordEditorScreen() {
    const store = useStore<StoreState>();
    const { address, id, isNew, isNothingChosen } = useEditorAddress(param);
    const { status, error, askAgain } = useRecordLoads(row);
    if (isNothingChosen) return <NoRecord />;
    if (isNew && row.within && !address[row.within]) return <NoRecord missing={row.within} />;
    if (status === 'loading') return <Spinner />;
    if (status === 'failed') return <LoadFailed error={error} onRetry={askAgain} />;
    const record = isNew ? undefined : (find(store.getState()) ?? undefined);
    // Another administrator may have deleted it.
    if (id && !record) return <NoRecord {...(row.gone ?? { why: NOT_FOUND })} />;
    const lock = record && row.lockOf?.(record, store.getState());
    if (lock) return <NoRecord why={lock} />;
    return <RecordForm key={id} record={record} />;
  };
}
