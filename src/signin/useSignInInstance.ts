import { useEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { usePageFor } from '~/core/instance/pageCompany';
import { addressParam, movePageQueryToRoute, signInAddress } from '~/core/navigation';
import { resetPrivacyPolicyJustAccepted } from '~/core/privacyPolicy/acceptance';
import { deviceStorage } from '~/core/storage';
import { useAppDispatch } from '~/core/store/store';
import { type FormEntry, formEntryOf } from './formEntry';
import { clearLook, clearServiceCache, enterSignIn, type OpenedInstance, openInstance } from './openInstance';

export interface SignInInstance extends OpenedInstance {
  /** empty until a company is chosen */
  customerId: string;
  /** the page belongs to this company, so there is no other to choose */
  isFixed: boolean;
  /** the visitor has named the company, and may have named the wrong one */
  isChosen: boolean;
  isLoading: boolean;
  /** gets the key of a successful sign-in */
  redirectUri?: string;
  choose: (customerId: string) => void;
  leave: () => void;
}

/** The company that the visitor signs in to. The address names it. */
export function useSignInInstance(): SignInInstance {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const location = useLocation();
  const { isChosen = false, depth, visit: firstKey = location.key } = formEntryOf(location);
  /** the company of this page; empty where visitors choose theirs, nothing until it is known */
  const [ownId, setOwnId] = useState<string>();
  const [opened, setOpened] = useState<OpenedInstance & { visit: string }>();

  const isIdentified = ownId !== undefined;
  /** a step that a reload has ended, or a sign-in that went through: then people are signed in where the form was */
  const stepsGone = isIdentified ? 0 : (depth ?? 0);

  useEffect(() => {
    if (stepsGone) {
      window.history.go(-stepsGone);
      return;
    }
    let isShown = true;
    movePageQueryToRoute();
    dispatch(enterSignIn()).then((id) => isShown && setOwnId(id));
    return () => {
      isShown = false;
    };
  }, [dispatch, stepsGone]);

  const redirectUri = addressParam('redirect_uri');
  const customerId = ownId || (addressParam('customerId')?.toLowerCase() ?? '');
  /** the same company chosen once more is looked for once more */
  const visit = `${firstKey} ${customerId}`;
  const isReady = usePageFor(isIdentified ? customerId : undefined) && isIdentified;

  useEffect(() => {
    if (!isReady) return;
    dispatch(clearLook());
    if (!customerId) return;
    const leaving = new AbortController();
    dispatch(openInstance(customerId, leaving.signal)).then((answer) => {
      if (!leaving.signal.aborted) setOpened({ ...answer, visit });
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
    // Going back later must not lead here, which would sign out.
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
