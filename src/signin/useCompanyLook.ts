import { selectInstanceLogos } from '~/core/instance/selectors';
import { isCustomDomain } from '~/core/session/instanceHost';
import { selectResult } from '~/core/store/entities';
import { selectIsFetching } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';
import type { SignInInstance } from './useSignInInstance';

const PRODUCT_LOGO = 'logo_orvane.svg';

interface CompanyLook {
  /** still loading, so show neither logo nor picture yet */
  isPending: boolean;
  /** empty for no logo */
  logo: string;
  /** address of the company's background picture */
  picture?: string;
}

/** The company's logo and background picture, or the product's if the company has none. */
export function useCompanyLook({ customerId, isLoading }: SignInInstance): CompanyLook {
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'instanceLogo'));
  const isKnown = useAppSelector((state) => Boolean(selectResult(state, 'instanceLogo')));
  const { logoInstance, backgroundInstance } = useAppSelector(selectInstanceLogos);

  if (!isKnown && (isLoading || isFetching)) return { isPending: true, logo: '' };
  const productLogo = isCustomDomain() ? '' : PRODUCT_LOGO;
  if (!customerId) return { isPending: false, logo: productLogo };
  return { isPending: false, logo: logoInstance || productLogo, picture: backgroundInstance || undefined };
}
