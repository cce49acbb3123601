import { useState } from 'react';
import { useInterval } from '~/core/time/useInterval';
import { topDialog } from './openDialogs';

const TICK_MS = 200;
/** Number of ticks to wait after a dialog has closed, because the next one may open half a second later. */
const QUIET_TICKS = 4;

/** For dialogs that open by themselves: becomes true once no other dialog has been open for a moment. */
export function useDialogTurn() {
  const [quietTicks, setQuietTicks] = useState(0);
  const hasTurn = quietTicks === QUIET_TICKS;
  useInterval(() => setQuietTicks((ticks) => (topDialog() ? 0 : ticks + 1)), hasTurn ? null : TICK_MS);
  return hasTurn;
}
