import type { Call } from '../kit/family';
import { refuse } from '../kit/refusal';
import { hasRight } from './rights';
import { findSetting, type Setting, type SettingChange, sameId } from './settings';

/**
 * Settings whose value is the address of an outside page. The page receives learners' session tokens, so a
 * wrong address would give the tokens to strangers.
 */
const FRAMED = ['enable_blog', 'enable_best_practices_channel'];

/** Lets only administrators who may edit the company's settings change the addresses of outside pages. */
export function checkFrameAddresses(
  { instance, person }: Pick<Call, 'instance' | 'person'>,
  stored: Setting[],
  changes: Record<string, SettingChange>,
) {
  if (hasRight(instance, person, 'instance/edit')) return;
  for (const [id, { value }] of Object.entries(changes)) {
    const isOther = value !== undefined && (value ?? '') !== (findSetting(stored, id)?.value ?? '');
    if (isOther && FRAMED.some((framed) => sameId(framed, id))) {
      throw refuse(403, 'Só quem edita as configurações da empresa pode mudar este endereço.');
    }
  }
}
