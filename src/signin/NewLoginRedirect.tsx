import { useEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { addressParam } from '~/core/navigation';
import { deviceStorage } from '~/core/storage';

/** Where outside systems send people to sign in; they get the key back at their own address. */
export function NewLoginRedirect() {
  const navigate = useNavigate();
  const { search } = useLocation();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the parameters are those of the address
  useEffect(() => {
    const customerid = addressParam('customerid')?.toLowerCase() ?? '';
    if (customerid) deviceStorage.setItem('customerId', customerid);
    // Encoded once more than the query needs: signing out on the way reads the address and hands it on as it is.
    const redirect_uri = encodeURIComponent(addressParam('redirect_uri') ?? '');
    navigate(`/login/?${new URLSearchParams({ customerid, redirect_uri })}`, { replace: true });
  }, [search, navigate]);

  return null;
}
