import type { ComponentType } from 'react';
import type { InstanceSettingId } from '~/data/settingIds';

interface HomeTab {
  /** names it in the page's address */
  id: string;
  /** key of its text */
  label: string;
  /** the company's switch for it */
  setting: InstanceSettingId;
  Screen: ComponentType;
}

/** The tabs of the home, in their order. A new one is a new row; it is shown where its company has switched it on. */
export const HOME_TABS: HomeTab[] = [];
