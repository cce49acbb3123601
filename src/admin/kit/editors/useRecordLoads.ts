import { pick } from 'es-toolkit';
import { useMemo } from 'react';
import { useStore } from 'react-redux';
import { defineLoad, type Load } from '~/core/requests/defineLoad';
import type { Needed } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import type { EntityName } from '~/core/store/entityBodies';
import { type AppThunk, type StoreState, useAppSelector } from '~/core/store/store';
import type { EditorParam } from '~/data/editorParams';
import { idsOf } from '../list/useListFilters';
import { useScreenLoads } from '../useScreenLoads';
import { useEditorAddress } from './useEditorAddress';

type Id = string | number;

/**
 * Loads one record for its editor, with the service's own field names and never from the offline copy,
 * because a save sends the whole record back.
 */
export const defineRecordLoad = (entity: EntityName, path: string) =>
  defineLoad({
    entity,
    request: (customerId: Id, id: Id) => ({
      url: `/${customerId}/${path}${id && `/${id}`}`,
      shouldCamelizeKeys: false,
      shouldUseOfflineData: false,
    }),
  });

export interface SideLoad {
  entity: EntityName;
  /** receives the ids in the address; returns undefined if there is nothing to load, as for a new record */
  load: (customerId: string, ids: Record<string, string>) => AppThunk<Promise<void>> | undefined;
}

/** A record that is stored separately but edited in the same form, such as settings. */
export interface PartLoad {
  entity: EntityName;
  /** undefined for a new record, and for people who may not see this part of the record */
  load: (customerId: string, ids: Record<string, string>, state: StoreState) => Load | undefined;
}

export interface RecordLoads<Name extends EntityName> {
  /** where the store keeps the record while its editor is open */
  entity: Name;
  load: (customerId: string, id: string, ids: Record<string, string>) => Load;
  /** parameter of the address with the id; missing for a record that exists only once */
  param?: EditorParam;
  /**
   * parameter of the address with the record's type, for ids that are unique only within a type; the form
   * must have a field of the same name
   */
  kind?: EditorParam;
  /**
   * Records that the form edits besides its own. Like the record itself, they are loaded again before a save,
   * because another administrator may have changed them.
   */
  parts?: PartLoad[];
  /** Further data that the form needs before it can open, such as lists to choose from. */
  needs?: SideLoad[];
}

const NOTHING: never[] = [];

/** The requests that load a record and its parts, for the ids in the page's address. */
export const loadsOfRecord = <Name extends EntityName>(
  { load, param, parts = NOTHING }: RecordLoads<Name>,
  ids: Record<string, string>,
  state: StoreState,
): Load[] => {
  const { customerId } = selectIdentity(state);
  const id = (param && ids[param]) ?? '';
  const own = id || !param ? [load(customerId, id, ids)] : [];
  return [...own, ...parts.flatMap((part) => part.load(customerId, ids, state) ?? [])];
};

/** Loads the record, unless it is new, and everything else that its form needs. */
export function useRecordLoads<Name extends EntityName>(row: RecordLoads<Name>) {
  const { param, kind, needs = NOTHING } = row;
  const store = useStore<StoreState>();
  const { customerId } = useAppSelector(selectIdentity);
  const { address } = useEditorAddress(param);
  // Use only the ids: other changes to the address, such as another tab, need no new load.
  const named = JSON.stringify({ ...idsOf(address), ...(kind && pick(address, [kind])) });

  const needed = useMemo(() => {
    const ids: Record<string, string> = JSON.parse(named);
    const own = loadsOfRecord(row, ids, store.getState()).map(
      (load): Needed => ({ entity: load.options().name, load }),
    );
    const beside = needs.flatMap((side): Needed[] => {
      const load = side.load(customerId, ids);
      return load ? [{ entity: side.entity, load, subject: named }] : [];
    });
    return [...own, ...beside];
  }, [customerId, named, row, needs, store]);
  return useScreenLoads(needed);
}
