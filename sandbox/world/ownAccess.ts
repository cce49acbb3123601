import { refuse } from '../kit/refusal';
import type { Person } from './people';

/** Keeps administrators from removing their own access, which perhaps nobody else could restore. */
export function keepOwnAccess(asking: Person, person: Person, isLost: boolean) {
  if (isLost && asking === person) throw refuse(403, 'Você não pode tirar o seu próprio acesso.');
}
