import { useNavigate, useParams } from 'react-router';
import { heldEntry } from '~/shell/leaving/heldEntry';
import { addressOf } from '../places';

/** The router numbers the pages of a visit from 0. */
const isFirstPage = () =>
  (window.history.state as { idx?: number } | null)?.idx === 0 || heldEntry.isRepeated();

/** Leads to where somebody came from; from the first page of a visit, to the environment's modules. */
export function useBack() {
  const navigate = useNavigate();
  const { competitionId } = useParams();
  return () => {
    if (isFirstPage()) navigate(addressOf('modules', { competitionId }), { replace: true });
    else navigate(-1);
  };
}
