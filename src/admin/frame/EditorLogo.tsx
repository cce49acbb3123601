import { isCustomDomain } from '~/core/session/instanceHost';
import { useAppSelector } from '~/core/store/store';
import { selectInfosToken } from '~/core/user/customerToken';

/** Customers of partners must not see the platform's brand. */
const PARTNERS = ['cliente_de_parceiro', 'cliente_de_parceiro_onboarding', 'melvara'];

/** The platform's logo; hidden on a company's own domain. */
export function EditorLogo() {
  const category = useAppSelector((state) => selectInfosToken(state).customer_category_id);
  if (category === undefined || PARTNERS.includes(category) || isCustomDomain()) return null;
  return (
    <div className="EditorNavbar__logo">
      <img src="logo_orvane.svg" alt="Orvane" />
    </div>
  );
}
