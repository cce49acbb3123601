import { Link, useParams } from 'react-router';
import { safeAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { useKeptLook } from '~/core/files/useKeptLook';
import { selectInstanceLogos } from '~/core/instance/selectors';
import { selectIdentity } from '~/core/store/auth';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { addressOf } from '../places';

/**
 * An environment's logo is stored as a complete address, or as the name of a file in the company's folder.
 */
function selectLogo(state: StoreState, isInEnvironment: boolean): string {
  const { logoUrl } = selectUserCompetition(state);
  if (!isInEnvironment || !logoUrl) return selectInstanceLogos(state).profileLogo;
  if (/^https?:\/\//.test(logoUrl)) return logoUrl;
  return `${appConfig().s3.BASE_BUCKET_URL}/${selectIdentity(state).customerId}/custom/${logoUrl}`;
}

/** The logo of the environment or the company. A logo that fails to load is left out. */
export function HeaderLogo() {
  const { competitionId } = useParams();
  const address = safeAddress(useAppSelector((state) => selectLogo(state, competitionId !== undefined)));
  const { name } = useAppSelector(selectUserCompetition);
  const { address: src, ...handlers } = useKeptLook(address ?? '');
  if (!src) return null;

  const picture = <img src={src} alt={(competitionId && name) || 'Logo'} {...handlers} />;
  return competitionId ? <Link to={addressOf('modules', { competitionId })}>{picture}</Link> : picture;
}
