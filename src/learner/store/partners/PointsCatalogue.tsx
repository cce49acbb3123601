import { useLocation, useNavigate, useParams } from 'react-router';
import { addressOf } from '../../places';
import { ItemStoreConquistePontosModal } from './ItemStoreConquistePontos';

/** The points partner's dialog at an address of its own, for menus. Closing it leads back to where people came from. */
export function PointsCatalogue() {
  const navigate = useNavigate();
  const { competitionId } = useParams();
  // A page opened by its address has no page behind it.
  const hasWayBack = useLocation().key !== 'default';
  const leave = () =>
    hasWayBack ? navigate(-1) : navigate(addressOf('modules', { competitionId }), { replace: true });
  return (
    <div className="ItemStoreConquistePontos ItemStoreConquistePontos--menuitem">
      <ItemStoreConquistePontosModal onCancel={leave} />
    </div>
  );
}
