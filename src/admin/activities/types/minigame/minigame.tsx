/*
 * Registers the minigame editor with tabs for the choice of a game, its parameters and a preview.
 * While people edit, the parameters are an object under `game`, which `changeGame` fills when
 * another game is chosen and the other two tabs share. On saving, `clean` turns that object into
 * the encoded `parameters`.
 */
import { omit } from 'es-toolkit';
import { useMemo } from 'react';
import { encodeJsonParam } from '~/core/addresses/addresses';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { activityEditor } from '../../activityEditor';
import { ActivityFormMinigameParams } from './ActivityFormMinigameParams';
import { changeGame } from './changeGame';
import { withoutNewIds } from './gameValues';
import { MinigamePreview } from './MinigamePreview';
import { questionsOfMinigame } from './minigameQuestionsBeside';
import { loadMinigames, thumbOf } from './minigames';

/**
 * Keeps the same thumbs object until the list of games in the store changes.
 */
function useGames() {
  const games = useAppSelector((state) => selectResults(state, 'minigames'));
  return useMemo(() => ({ thumbs: games.map(thumbOf) }), [games]);
}

export default activityEditor({
  type: 'minigame',
  form: 'editorActivityMinigame',
  common: { statement: false },
  picture: 'never',
  startsPermissionAnew: true,
  needs: [{ entity: 'minigames', load: (customerId) => loadMinigames(customerId) }],
  questions: questionsOfMinigame,
  basic: [
    {
      tab: 'basic',
      type: 'InputThumb',
      name: 'minigame_id',
      label: 'vyx.admin.ActivityFormMinigame.MiniGame',
      required: true,
      thumbs: [],
      previewWidth: 200,
      previewHeight: 105,
      useProps: useGames,
      // `before` is the id chosen until now, under which `changeGame` keeps the current values in
      // case people return to that game.
      onChange: (id, form, { before, state }) => changeGame(form, before, id, state),
    },
    {
      tab: 'game',
      component: ActivityFormMinigameParams,
      checks: 'game',
      // Check this tab even if nobody has opened it: after a change of the game, it may hold too many
      // questions or lack required fields.
      checksUnseen: true,
      names: { game: 'vyx.admin.ActivityFormMinigame.Parameters' },
    },
    { tab: 'preview', component: MinigamePreview },
  ],
  // Without `game` in the form, the activity keeps its `parameters` as they were.
  clean: (activity) => ({
    ...omit(activity, ['game']),
    parameters: activity.game ? encodeJsonParam(withoutNewIds(activity.game)) : activity.parameters,
  }),
});
