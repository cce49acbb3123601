import { type ReactNode, useLayoutEffect } from 'react';
import { useParams } from 'react-router';
import { loadInstanceColors, loadInstanceSettings, loadInstanceSettingsLogo } from '~/core/instance/loads';
import { usePageFor } from '~/core/instance/pageCompany';
import { useAppDispatch } from '~/core/store/store';
import { setPageCompany } from '~/core/store/ui';
import { useVisitorLabels } from '~/core/translation/useVisitorLabels';
import { PageSpinner } from '../ui/display/PageSpinner';

/** Gives a public page the look, settings and texts of the company in its address. */
export function CompanyPage({ children }: { children: ReactNode }) {
  const { customerId = '' } = useParams();
  // If the page was opened for another company, `usePageFor` reloads it. Nobody is signed out by this.
  return usePageFor(customerId) ? <Dressed customerId={customerId}>{children}</Dressed> : <PageSpinner />;
}

function Dressed({ customerId, children }: { customerId: string; children: ReactNode }) {
  const dispatch = useAppDispatch();
  useLayoutEffect(() => {
    dispatch(setPageCompany(customerId.toLowerCase()));
    dispatch(loadInstanceSettings(customerId));
    dispatch(loadInstanceSettingsLogo(customerId));
    dispatch(loadInstanceColors(customerId));
  }, [dispatch, customerId]);
  useVisitorLabels(customerId);
  return children;
}
