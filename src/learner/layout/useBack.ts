import { useNavigate, useParams } from 'react-router';
import { heldEntry } from '~/shell/leaving/heldEntry';
import { addressOf } from '../places';

/** Leads to the previous page or, from the first page of a visit, to the environment's modules. */
export function useBack() {
  const navigate = useNavigate();
  const { competitionId } = useParams();
  return () => {
    if (heldEntry.isFirst()) navigate(addressOf('modules', { competitionId }), { replace: true });
    else navigate(-1);
  };
}
