import { useState } from 'react';
import { selectInstanceLogos } from '~/core/instance/selectors';
import { isCustomDomain } from '~/core/session/instanceHost';
import { selectIsFetching } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';

const PRODUCT_LOGO = 'logo_orvane.svg';

/** The company's logo; the product's where there is no company, or none with a logo. Its place is always kept. */
export function LoginLogo({ customerId }: { customerId: string }) {
  const { logoInstance } = useAppSelector(selectInstanceLogos);
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'instanceLogo'));
  const [brokenLogo, setBrokenLogo] = useState('');

  const own = customerId && logoInstance;
  const address = own || (isFetching || isCustomDomain() ? '' : PRODUCT_LOGO);
  return (
    <div className="LoginForm__logo">
      {address && address !== brokenLogo && (
        <img src={address} alt="Logo" onError={() => setBrokenLogo(address)} />
      )}
    </div>
  );
}
