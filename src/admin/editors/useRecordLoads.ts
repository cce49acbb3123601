import { pick } from 'es-toolkit';
import { useMemo } from 'react';
import { useStore } from 'react-redux';
import { defineLoad, type Load } from '~/core/loads/defineLoad';
import type { Needed } from '~/core/loads/useLoad';
import { selectIdentity } from '~/core/store/auth';
import type { EntityName } from '~/core/store/entityBodies';
import { type AppThunk, type StoreState, useAppSelector } from '~/core/store/store';
import type { EditorParam } from '~/data/editorParams';
import { idsOf } from '../list/useListFilters';
import { useScreenLoads } from '../useScreenLoads';
import { useEditorAddress } from './useEditorAddress';

type Id = string | number;

/**
 * Loads one record for its editor: with its own keys and as the service holds it now, since all of it is sent back with
 * what was changed. What a company has only one of has no id.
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
  /** by the ids in the address; nothing where there is none to load, as for a new record */
  load: (customerId: string, ids: Record<string, string>) => AppThunk<Promise<void>> | undefined;
}

/** What is stored beside a record and belongs to it, such as its settings. */
export interface PartLoad {
  entity: EntityName;
  /** undefined for a new record, and for people who may not see it */
  load: (customerId: string, ids: Record<string, string>, state: StoreState) => Load | undefined;
}

export interface RecordLoads<Name extends EntityName> {
  /** where the stored record is kept while its editor is open, and the load that puts it there */
  entity: Name;
  load: (customerId: string, id: string, ids: Record<string, string>) => Load;
  /** parameter of the address with the id; none for what a company has only one of */
  param?: EditorParam;
  /** the one that names its kind, where an id says nothing without it; the form's values have it under the same name */
  kind?: EditorParam;
  /**
   * Records that the form edits as parts of its own: whatever `read` takes from the store. They are loaded again before
   * a save, like the record itself, because another administrator may have changed them.
   */
  parts?: PartLoad[];
  /** What the form cannot do without beside that, such as lists to choose from. It opens once all is there. */
  needs?: SideLoad[];
}

const NOTHING: never[] = [];

/** The loads of a record and its parts, by the ids that name it and what it lies in. */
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

/** Loads a record, unless it is a new one, and what its form needs beside it. */
export function useRecordLoads<Name extends EntityName>(row: RecordLoads<Name>) {
  const { param, kind, needs = NOTHING } = row;
  const store = useStore<StoreState>();
  const { customerId } = useAppSelector(selectIdentity);
  const { address } = useEditorAddress(param);
  // The address names the open tab, too, which loads nothing anew.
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
