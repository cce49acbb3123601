import { useEffect, useRef } from 'react';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { announce } from './announce';

const TYPING_PAUSE_MS = 600;

/**
 * Says how many a search or a filter has left, once people have stopped typing and the answer is there; without a
 * `count` it is still on its way.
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
