import { webAddress } from '~/core/addresses/addresses';
import { selectInstanceSystemSettings } from '~/core/instance/selectors';
import type { StoreState } from '~/core/store/store';

/**
 * Address of the company's older back office, without a slash at its end; `undefined` if the company has
 * none.
 */
export function selectLegacyBase(state: StoreState): string | undefined {
  return webAddress(selectInstanceSystemSettings(state).system_base_url?.value)?.replace(/\/$/, '');
}
