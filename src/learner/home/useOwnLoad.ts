import type { Load } from '~/core/requests/defineLoad';
import { useLoad } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import type { EntityName } from '~/core/store/entityBodies';
import { useAppSelector } from '~/core/store/store';

type Id = string | number;

/** Loads data about the learner on each visit, because it changes with what the learner does. */
export function useOwnLoad(name: EntityName, load: (customerId: Id, userId: Id) => Load) {
  const { customerId, userId } = useAppSelector(selectIdentity);
  return useLoad(name, load(customerId, userId));
}
