import { useLocation, useNavigate, useParams } from 'react-router';
import { addressOf } from '../../places';
import { ItemStoreConquistePontosModal } from './ItemStoreConquistePontos';

/**
 * Shows the dialog for spending points at a partner. The dialog has an address of its own, so that menus can
 * link to it; closing it leads back.
 */
export function PointsCatalogue() {
  const navigate = useNavigate();
  const { competitionId } = useParams();
  // If the page was opened by its address, there is no previous page.
  const hasWayBack = useLocation().key !== 'default';
  const leave = () =>
    hasWayBack ? navigate(-1) : navigate(addressOf('modules', { competitionId }), { replace: true });
  return (
    <div className="ItemStoreConquistePontos ItemStoreConquistePontos--menuitem">
      <ItemStoreConquistePontosModal onCancel={leave} />
    </div>
  );
}
