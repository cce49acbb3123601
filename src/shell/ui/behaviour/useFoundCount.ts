import { useEffect, useRef } from 'react';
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
  const told = useRef(search);
  const text = count ? fillPlaceholders(t('vyx.ui.found'), { count }) : t('vyx.ui.autocompletenonefound');
  useEffect(() => {
    if (count === undefined || search === told.current) return;
    const timer = setTimeout(() => {
      told.current = search;
      announce(text);
    }, TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [count, search, text]);
}
