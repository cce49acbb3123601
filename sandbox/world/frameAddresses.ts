import type { Call } from '../kit/family';
import { refuse } from '../kit/refusal';
import { hasRight } from './rights';
import { findSetting, type Setting, type SettingChange, sameId } from './settings';

/** Settings with the address of a page that receives the session of everybody who opens it. */
const FRAMED = ['enable_blog', 'enable_best_practices_channel'];

/** Refuses new addresses for framed pages to administrators who may not edit the company's settings. */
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
