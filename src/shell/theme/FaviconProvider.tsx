/*
 * Chooses the tab's icon from the company's logos, the session, the address and what the device
 * remembers, then shows it.
 */
import { type ReactNode, useEffect } from 'react';
import { addressParam } from '~/core/addresses/navigation';
import { deviceStorage } from '~/core/device/storage';
import { selectInstanceLogos } from '~/core/instance/selectors';
import { selectSession } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { chooseIcon, showIcon } from './favicon';

const REMEMBERED_ICON = 'favicon';

/** Shows the company's icon in the browser's tab, and stores it for the next visit. */
export function FaviconProvider({ children }: { children: ReactNode }) {
  const instanceIcon = useAppSelector((state) => selectInstanceLogos(state).faviconInstance);
  const sessionCustomerId = useAppSelector((state) => selectSession(state).customerId);

  // Address and storage are read inside the effect, so a change in them alone doesn't run it
  // again.
  useEffect(() => {
    const icon = chooseIcon({
      instanceIcon,
      sessionCustomerId,
      addressCustomerId: addressParam('customerId'),
      remembered: {
        icon: deviceStorage.getItem(REMEMBERED_ICON),
        customerId: deviceStorage.getItem('customerId'),
      },
    });
    // Without a choice, both the tab's icon and the remembered one stay as they are.
    if (icon === undefined) return;
    // An icon that differs from the company's current one is shown but not stored.
    if (icon === instanceIcon) deviceStorage.setItem(REMEMBERED_ICON, icon);
    showIcon(icon);
  }, [instanceIcon, sessionCustomerId]);

  return children;
}
