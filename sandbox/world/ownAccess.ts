import { refuse } from '../kit/refusal';
import type { Person } from './people';

/** Refuses a change by which administrators would lose access of their own: perhaps no one could give it back. */
export function keepOwnAccess(asking: Person, person: Person, isLost: boolean) {
  if (isLost && asking === person) throw refuse(403, 'Você não pode tirar o seu próprio acesso.');
}
