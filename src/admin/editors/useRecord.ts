import { useMemo } from 'react';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import { selectResult } from '~/core/store/entities';
import { type AppThunk, useAppSelector } from '~/core/store/store';
import type { EntityName } from '~/data/entityNames';
import { useLoad } from '../useLoad';

type Id = string | number;

export type LoadRecord = (customerId: string, id: string) => AppThunk<Promise<void>>;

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

/** The stored record that an editor works on, for as long as it is open; a new one has no id and needs none. */
export function useRecord<Name extends EntityName>(entity: Name, load: LoadRecord, id: string | null) {
  const { customerId } = useAppSelector(selectIdentity);
  const record = useAppSelector((state) => selectResult(state, entity));
  const loadThis = useMemo(() => (id ? () => load(customerId, id) : undefined), [load, customerId, id]);
  const { status, askAgain } = useLoad(entity, loadThis);
  if (!id) return { status: 'new' as const };
  if (status === 'loading') return { status };
  if (status === 'failed' || !record) return { status: 'failed' as const, askAgain };
  return { status, record };
}
