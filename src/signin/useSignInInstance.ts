import { useEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { addressParam, movePageQueryToRoute, signInAddress } from '~/core/addresses/navigation';
import { deviceStorage } from '~/core/device/storage';
import { usePageFor } from '~/core/instance/pageCompany';
import { resetPrivacyPolicyJustAccepted } from '~/core/privacyPolicy/acceptance';
import { useAppDispatch } from '~/core/store/store';
import { type FormEntry, formEntryOf } from './formEntry';
import { clearLook, clearServiceCache, enterSignIn, type OpenedInstance, openInstance } from './openInstance';

export interface SignInInstance extends OpenedInstance {
  /** empty until a company is chosen */
  customerId: string;
  /** true on the page of a single company, where people can't choose another */
  isFixed: boolean;
  /** the visitor typed the company's id, and may want to correct it */
  isChosen: boolean;
  isLoading: boolean;
  /** receiver of the sign-in key */
  redirectUri?: string;
  choose: (customerId: string) => void;
  leave: () => void;
}

/** The company that the visitor signs in to, named by the address. */
export function useSignInInstance(): SignInInstance {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const location = useLocation();
  const { isChosen = false, depth, visit: firstKey = location.key } = formEntryOf(location);
  /** the company of this page; empty if visitors choose theirs, undefined until known */
  const [ownId, setOwnId] = useState<string>();
  const [opened, setOpened] = useState<OpenedInstance & { visit: string }>();

  const isIdentified = ownId !== undefined;
  /**
   * number of history entries between the form's first entry and the current one. After a reload or a
   * finished sign-in, the form starts again, so the browser goes back to the first entry.
   */
  const stepsGone = isIdentified ? 0 : (depth ?? 0);

  useEffect(() => {
    if (!window.location.search) return;
    movePageQueryToRoute();
    // The router builds the addresses of the next steps from the one that it knows.
    navigate(window.location.hash.slice(1), { replace: true });
  }, [navigate]);

  useEffect(() => {
    if (stepsGone) {
      window.history.go(-stepsGone);
      return;
    }
    let isShown = true;
    dispatch(enterSignIn()).then((id) => isShown && setOwnId(id));
    return () => {
      isShown = false;
    };
  }, [dispatch, stepsGone]);

  const redirectUri = addressParam('redirect_uri');
  const customerId = ownId || (addressParam('customerId')?.toLowerCase() ?? '');
  /** changes when people choose the same company again, so that it is checked again */
  const visit = `${firstKey} ${customerId}`;
  const isReady = usePageFor(isIdentified ? customerId : undefined) && isIdentified;

  useEffect(() => {
    if (!isReady) return;
    dispatch(clearLook());
    if (!customerId) return;
    const leaving = new AbortController();
    dispatch(openInstance(customerId, leaving.signal)).then((response) => {
      if (!leaving.signal.aborted) setOpened({ ...response, visit });
    });
    return () => leaving.abort();
  }, [dispatch, isReady, customerId, visit]);

  const current = opened?.visit === visit ? opened : undefined;
  return {
    ...current,
    customerId,
    redirectUri,
    isFixed: Boolean(ownId),
    isChosen,
    isLoading: !isReady || (customerId !== '' && !current),
    // Replaces the form's history entry, because going back to that entry would sign people out.
    choose: (id) => {
      const state = { isChosen: true } satisfies FormEntry;
      navigate(signInAddress({ customerId: id, redirectUri }), { replace: true, state });
    },
    leave: () => {
      resetPrivacyPolicyJustAccepted();
      deviceStorage.removeItem('customerId');
      dispatch(clearServiceCache(customerId));
      navigate(signInAddress({ redirectUri }), { replace: true });
    },
  };
}
