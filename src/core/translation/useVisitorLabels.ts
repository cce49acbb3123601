import { useLayoutEffect } from 'react';
import { loadLabels } from '../instance/loads';
import { selectIsLoggedIn } from '../store/auth';
import { clearEntity } from '../store/entities';
import { useAppDispatch, useAppSelector } from '../store/store';
import { loginLanguage } from './loginText';
import { speakBuiltIn } from './translate';

/**
 * Lets `useTranslate` serve a page for visitors: in their browser's language, in the company's words as soon as those
 * arrive. The texts go with the page, because the next person may read another language. Signed-in people read the page
 * in the texts of their session, and keep them when they leave it.
 */
export function useVisitorLabels(customerId: string) {
  const dispatch = useAppDispatch();
  const isVisitor = !useAppSelector(selectIsLoggedIn);
  // Before the page is painted, so that no other language flashes by.
  useLayoutEffect(() => {
    if (!isVisitor) return;
    dispatch(speakBuiltIn(loginLanguage()));
    if (customerId) dispatch(loadLabels(customerId, '', loginLanguage()));
    return () => void dispatch(clearEntity('labels'));
  }, [dispatch, customerId, isVisitor]);
}
