import { useEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { addressParam } from '~/core/addresses/navigation';
import { deviceStorage } from '~/core/device/storage';

/** Sign-in address for other systems. After signing in, people return to `redirect_uri` with a key. */
export function NewLoginRedirect() {
  const navigate = useNavigate();
  const { search } = useLocation();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the parameters are those of the address
  useEffect(() => {
    const customerid = addressParam('customerid')?.toLowerCase() ?? '';
    if (customerid) deviceStorage.setItem('customerId', customerid);
    // `redirect_uri` is encoded twice, because a sign-out on the way to the form decodes the address once.
    const redirect_uri = encodeURIComponent(addressParam('redirect_uri') ?? '');
    navigate(`/login/?${new URLSearchParams({ customerid, redirect_uri })}`, { replace: true });
  }, [search, navigate]);

  return null;
}
