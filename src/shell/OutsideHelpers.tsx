import { Suspense, useState } from 'react';
import { appConfig } from '~/core/config';
import { useTimeout } from '~/core/time/useTimeout';
import { lazyScreen } from './loading/lazyScreen';

const Widgets = lazyScreen(() => import('./widgets/Widgets'), 'Widgets', { isOptional: true });

/** Chats and sign language, loaded after the page and only if the deployment has them. */
export function OutsideHelpers() {
  const { supportChat, companyChat, signLanguage } = appConfig();
  const [isPageUsable, setIsPageUsable] = useState(false);
  useTimeout(() => setIsPageUsable(true), supportChat || companyChat || signLanguage ? 2000 : null);
  return isPageUsable && <Suspense>{<Widgets />}</Suspense>;
}
