import { useState } from 'react';
import { useTimeout } from '~/core/time/useTimeout';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { announce } from './announce';

const TYPING_PAUSE_MS = 600;

/**
 * Makes screen readers read the number of results after people stop typing. `count` is undefined while
 * results are loading.
 */
export function useFoundCount(count: number | undefined, search: string) {
  const t = useTranslate();
  const [told, setTold] = useState(search);
  const text = count ? fillPlaceholders(t('vyx.ui.found'), { count }) : t('vyx.ui.autocompletenonefound');
  function tell() {
    setTold(search);
    announce(text);
  }
  useTimeout(tell, count === undefined || search === told ? null : TYPING_PAUSE_MS, `${search} ${text}`);
}
