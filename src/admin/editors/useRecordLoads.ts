import { useMemo } from 'react';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppSelector } from '~/core/store/store';
import type { EntityName } from '~/data/entityNames';
import { idsOf } from '../list/useListFilters';
import { type Needed, useLoads } from '../useLoad';
import { useEditorAddress } from './useEditorAddress';

type Id = string | number;

/**
 * Loads one record for its editor: with its own keys and as the service holds it now, since all of it is sent back with
 * what was changed.
 */
export const defineRecordLoad = (entity: EntityName, path: string) =>
  defineLoad({
    entity,
    request: (customerId: Id, id: Id) => ({
      url: `/${customerId}/${path}/${id}`,
      shouldCamelizeKeys: false,
      shouldUseOfflineData: false,
    }),
  });

export interface SideLoad {
  entity: EntityName;
  /** by the ids in the address; nothing where there is none to load, as for a new record */
  load: (customerId: string, ids: Record<string, string>) => AppThunk<Promise<void>> | undefined;
}

export interface RecordLoads<Name extends EntityName> {
  /** where the stored record is kept while its editor is open, and the load that puts it there */
  entity: Name;
  load: (customerId: string, id: string) => AppThunk<Promise<void>>;
  /** parameter of the address with the id; without it there the record is a new one */
  param: string;
  /**
   * What the form cannot do without, such as the groups that the record is linked to. It opens once all is there, so a
   * save never sends what has not arrived.
   */
  needs?: SideLoad[];
}

const NOTHING: SideLoad[] = [];

/** Loads a record, unless it is a new one, and what its form needs beside it. */
export function useRecordLoads<Name extends EntityName>(row: RecordLoads<Name>) {
  const { entity, load, param, needs = NOTHING } = row;
  const { customerId } = useAppSelector(selectIdentity);
  const { address } = useEditorAddress(param);
  // The address names the open tab, too, which loads nothing anew.
  const named = JSON.stringify(idsOf(address));

  const needed = useMemo(() => {
    const ids: Record<string, string> = JSON.parse(named);
    const own: SideLoad = { entity, load: () => (ids[param] ? load(customerId, ids[param]) : undefined) };
    return [own, ...needs].flatMap((side): Needed[] => {
      const start = side.load(customerId, ids);
      return start ? [{ entity: side.entity, load: () => start }] : [];
    });
  }, [customerId, named, entity, load, param, needs]);
  return useLoads(needed);
}
