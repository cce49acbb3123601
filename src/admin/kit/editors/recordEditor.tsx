import { type ComponentType, useState } from 'react';
import type { FieldValues } from 'react-hook-form';
import { useStore } from 'react-redux';
import { useLocation, useNavigate } from 'react-router';
import { pageOf, placeOf } from '~/core/addresses/pages';
import { selectResult } from '~/core/store/entities';
import type { EntityName } from '~/core/store/entityBodies';
import type { AppStore, StoreState } from '~/core/store/store';
import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { Spinner } from '~/shell/ui/display/Spinner';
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
  /** loads the record; by default, from the service's address for saving it */
  load?: RecordLoads<Name>['load'];
  /** finds the stored record, if it is put together from several loads */
  find?: (state: StoreState) => ReturnType<typeof selectResult<Name>>;
  /** message shown if the record was deleted */
  gone?: NoRecordProps;
  /**
   * shown if there is no record with this id: the editor of a module, for example, also opens links to
   * modules, which have a form of their own
   */
  otherEditor?: ComponentType;
  /** returns the translation key of the reason why the signed-in administrator may not change the record */
  lockOf?: (record: Stored<Name>, state: StoreState) => string | undefined;
  /** turns the stored record into the form's values; other loaded records are in `state` */
  read: (record: Stored<Name>, state: StoreState, address: Record<string, string>) => Values;
  /**
   * fields that are valid only together, such as the parts of a link, so that two people's changes are not
   * mixed
   */
  together?: Together<Values>;
  /** gives list rows that were added in the form the ids under which they are stored */
  recognise?: (own: Values, stored: Values, open: OpenRecord) => Values;
  /** the start values of a new record; `address` may name related records */
  start:
    | Partial<NoInfer<Values>>
    | ((address: Record<string, string>, state: StoreState) => Partial<NoInfer<Values>>);
  /** the parent of a new record; if the address does not name it, a message replaces the form */
  within?: ListFilterName;
  /** style class around the form */
  block?: string;
  /** the screen to open after a save; by default, the previous screen */
  opens?: EditorCommand;
  /** the screen to open after the first save of a new record, for fields that need a stored record */
  opensNew?: EditorCommand;
  /**
   * returns true if the form must stay open after a save, for example because people have answered a question
   * with no
   */
  staysOpen?: (values: Values, open: OpenRecord) => boolean;
}

interface Exits {
  id?: string;
  param?: EditorParam;
  kind?: EditorParam;
  opens?: EditorCommand;
  opensNew?: EditorCommand;
}

/** The ways from an editor to the next screen after a save. */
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
    /**
     * Opens the next screen after a save: the one that the address names, the one in `opens`, or the previous
     * one. Returns true if this editor itself comes next and stays open.
     */
    leave(values: FieldValues) {
      if (isNew && opensNew) return openInstead(pathname + editorQuery(opensNew, withOwn(values)));
      const { redirect, origin, ...here } = withOwn(values);
      const next = (redirect as EditorCommand | undefined) ?? opens;
      if (!next) return goBack();
      // If the address names the next screen as `redirect`, pass only the ids of records to it. Other
      // parameters, such as the open tab, belong to this screen.
      const to = pathname + editorQuery(next, placesOf(next, redirect ? idsOf(here) : here));
      if (pageOf(placeOf(to)) === pageOf(location)) return true;
      openInstead(to);
    },
    /**
     * After people have left a new record by a link, which saves it, makes Back lead to the saved record
     * instead of an empty form.
     */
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

/** Makes the screen of an editor from its description. */
export function recordEditor<Name extends EntityName, Values extends FieldValues, Tab extends string = never>(
  given: RecordEditor<Name, Values, Tab>,
) {
  const load = given.load ?? defineRecordLoad(given.entity, String(given.path));
  const row = {
    ...given,
    load,
    // Without `param`, the editor is for a record that each company has only once. If the response to its
    // creation is lost, loading the record shows whether it was created.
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
    const { status, error, loadAgain } = useRecordLoads(row);
    if (isNothingChosen) return <NoRecord />;
    if (isNew && row.within && !address[row.within]) return <NoRecord missing={row.within} />;
    if (status === 'loading') return <Spinner />;
    if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
    const record = isNew ? undefined : (find(store.getState()) ?? undefined);
    if (id && !record) {
      return row.otherEditor ? <row.otherEditor /> : <NoRecord {...(row.gone ?? { why: NOT_FOUND })} />;
    }
    const lock = record && row.lockOf?.(record, store.getState());
    if (lock) return <NoRecord why={lock} />;
    return <RecordForm key={id} record={record} />;
  };
}
