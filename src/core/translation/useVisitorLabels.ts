import { useLayoutEffect } from 'react';
import { loadLabels } from '../instance/loads';
import { selectIsLoggedIn } from '../store/auth';
import { clearEntity } from '../store/entities';
import { useAppDispatch, useAppSelector } from '../store/store';
import { loginLanguage } from './loginText';
import { speakBuiltIn } from './translate';

/**
 * Provides texts for visitors in their browser's language, until they leave the page. Signed-in people keep
 * the texts of their session.
 */
export function useVisitorLabels(customerId: string) {
  const dispatch = useAppDispatch();
  const isVisitor = !useAppSelector(selectIsLoggedIn);
  // A layout effect runs before the page is painted, so that no other language shows briefly.
  useLayoutEffect(() => {
    if (!isVisitor) return;
    dispatch(speakBuiltIn(loginLanguage()));
    if (customerId) dispatch(loadLabels(customerId, '', loginLanguage()));
    return () => void dispatch(clearEntity('labels'));
  }, [dispatch, customerId, isVisitor]);
}
