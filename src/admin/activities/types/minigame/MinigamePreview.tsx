/*
 * Runs the chosen game in an iframe, fed with the values that the form holds now and not with the
 * stored parameters. The values become one encoded string, which serves both as the game's
 * parameters and as the key of the frame.
 */
import { useState } from 'react';
import { useWatch } from 'react-hook-form';
import { useSettled } from '~/admin/activities/useSettled';
import { encodeJsonParam } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import type { ActivityPlayerProps } from '~/player/contract';
import { useCommonMessages } from '~/player/players/games/gameMessages';
import { LudicIframe } from '~/player/players/games/LudicIframe';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import type { ActivityValues } from '../../activityValues';
import './MinigamePreview.css';
import { withoutNewIds } from './gameValues';
import { useChosenGame } from './useChosenGame';

/** Shows the game as learners will play it. The game restarts when its parameters change. */
export function MinigamePreview() {
  const t = useTranslate();
  const game = useChosenGame();
  const values = useWatch<ActivityValues, 'game'>({ name: 'game' });
  // A string compares by content, so a new object with equal values keeps the same key and doesn't
  // restart the game.
  const parameters = useSettled(encodeJsonParam(withoutNewIds(values ?? {})));
  if (!game) {
    return (
      <MessageAlert type="warning">
        {t('vyx.admin.ActivityFormMinigame.ActivityFormMinigamePreviewMessage')}
      </MessageAlert>
    );
  }
  return <GameFrame key={parameters} address={game.file} parameters={parameters} />;
}

function GameFrame({ address, parameters }: { address: string; parameters: string }) {
  // A made-up activity lets people play the game in the preview without storing their answers.
  const activity = { parameters, isDone: 'false' } as ActivityPlayerProps['activity'];
  // The frame puts its own `verifyActivityStatus` after these messages, so the game hears that it
  // isn't done yet.
  const { messages } = useCommonMessages({ activity, onActivityCompleted: () => {} });
  // Set once per mount, so that rerenders keep the address and the running game. An address
  // `game?a=1` gets `&refresh=…`, one without a query `?refresh=…`.
  const [turn] = useState(() => Date.now());
  return (
    <div className="ActivityFormMinigamePreview">
      <LudicIframe
        address={`${address}${address.includes('?') ? '&' : '?'}refresh=${turn}`}
        messages={{ ...messages, verifyActivityStatus: () => ['retrieveActivityStatus', { isDone: false }] }}
      />
    </div>
  );
}
