import { useEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { addressParam, signInAddress } from '~/core/navigation';
import { resetPrivacyPolicyJustAccepted } from '~/core/privacyPolicy/acceptance';
import { useAppDispatch } from '~/core/store/store';
import { clearLook, clearServiceCache, enterSignIn, type OpenedInstance, openInstance } from './openInstance';

export interface SignInInstance extends OpenedInstance {
  /** empty until somebody has named a company */
  customerId: string;
  /** the page belongs to this company, so there is no other to choose */
  isFixed: boolean;
  isLoading: boolean;
  /** gets the key of a successful sign-in */
  redirectUri?: string;
  choose: (customerId: string) => void;
  leave: () => void;
}

/** The company that the visitor signs in to. The address names it, so that Back and Forward work. */
export function useSignInInstance(): SignInInstance {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { key } = useLocation();
  /** the company of this page; empty where visitors choose theirs, nothing until it is known */
  const [ownId, setOwnId] = useState<string>();
  const [opened, setOpened] = useState<OpenedInstance & { visit: string }>();

  useEffect(() => {
    let isShown = true;
    dispatch(enterSignIn()).then((id) => isShown && setOwnId(id));
    return () => {
      isShown = false;
    };
  }, [dispatch]);

  const redirectUri = addressParam('redirect_uri');
  const isIdentified = ownId !== undefined;
  const customerId = ownId || (addressParam('customerId')?.toLowerCase() ?? '');
  /** the same company chosen once more is looked for once more */
  const visit = `${key} ${customerId}`;

  useEffect(() => {
    if (!isIdentified) return;
    dispatch(clearLook());
    if (!customerId) return;
    const leaving = new AbortController();
    dispatch(openInstance(customerId, leaving.signal)).then((answer) => {
      if (!leaving.signal.aborted) setOpened({ ...answer, visit });
    });
    return () => leaving.abort();
  }, [dispatch, isIdentified, customerId, visit]);

  const current = opened?.visit === visit ? opened : undefined;
  return {
    ...current,
    customerId,
    redirectUri,
    isFixed: Boolean(ownId),
    isLoading: !isIdentified || (customerId !== '' && !current),
    choose: (id) => navigate(signInAddress({ customerId: id, redirectUri })),
    leave: () => {
      resetPrivacyPolicyJustAccepted();
      localStorage.removeItem('customerId');
      dispatch(clearServiceCache(customerId));
      navigate(signInAddress({ redirectUri }));
    },
  };
}
