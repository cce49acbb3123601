import type { Load } from '~/core/loads/defineLoad';
import { useLoad } from '~/core/loads/useLoad';
import { selectIdentity } from '~/core/store/auth';
import type { EntityName } from '~/core/store/entityBodies';
import { useAppSelector } from '~/core/store/store';

type Id = string | number;

/** Asks for something of the learner's own on each visit, since it moves with what they do. */
export function useOwnLoad(name: EntityName, load: (customerId: Id, userId: Id) => Load) {
  const { customerId, userId } = useAppSelector(selectIdentity);
  return useLoad(name, load(customerId, userId));
}
