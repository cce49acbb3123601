/*
 * Renders nothing and does its work in one effect, which leaves the page and raises an alert
 * through the store, so that the alert outlives this component.
 */
import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';
import { addressOf } from '../places';

const tell = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(showAlert({ message: await dispatch(translateAsync('vyx.ui.notracks')) }));
};

/** Leads home, and tells that the environment has no tracks for this person. */
export function NoTracks() {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  useEffect(() => {
    // Replaces the address, so that Back does not return here and lead home again.
    navigate(addressOf('home'), { replace: true });
    dispatch(tell());
  }, [dispatch, navigate]);
  return null;
}
