import { webAddress } from '~/core/addresses';
import { selectInstanceSystemSettings } from '~/core/instance/selectors';
import type { StoreState } from '~/core/store/store';

/** Where the older back office of the company lies, without a slash at its end; nothing where the company has none. */
export function selectLegacyBase(state: StoreState): string | undefined {
  return webAddress(selectInstanceSystemSettings(state).system_base_url?.value)?.replace(/\/$/, '');
}
