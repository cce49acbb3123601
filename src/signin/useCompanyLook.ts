import { selectInstanceLogos } from '~/core/instance/selectors';
import { isCustomDomain } from '~/core/session/instanceHost';
import { selectResult } from '~/core/store/entities';
import { selectIsFetching } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';
import type { SignInInstance } from './useSignInInstance';

const PRODUCT_LOGO = 'logo_orvane.svg';

interface CompanyLook {
  /** still on its way, so nothing else may be shown in its place */
  isPending: boolean;
  /** address of the logo; empty for none */
  logo: string;
  /** address of the company's own picture behind the page */
  picture?: string;
}

/** The company's look; the product's where there is no company, or none with pictures of its own. */
export function useCompanyLook({ customerId, isLoading }: SignInInstance): CompanyLook {
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'instanceLogo'));
  const isKnown = useAppSelector((state) => Boolean(selectResult(state, 'instanceLogo')));
  const { logoInstance, backgroundInstance } = useAppSelector(selectInstanceLogos);

  if (!isKnown && (isLoading || isFetching)) return { isPending: true, logo: '' };
  const productLogo = isCustomDomain() ? '' : PRODUCT_LOGO;
  if (!customerId) return { isPending: false, logo: productLogo };
  return { isPending: false, logo: logoInstance || productLogo, picture: backgroundInstance || undefined };
}
