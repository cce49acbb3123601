/*
 * Lets an author change a story as a tree of boxes and open one dialog at a time for its parts.
 * `useStory` holds the story, and edits reach it through `change`, mostly by way of
 * `changeScenes`. Boxes report what was clicked through `acts`, which opens a dialog or edits the
 * scenes. Dialogs work on their own drafts and give back a whole node or the settings. A story
 * that can't be read offers only a reset.
 */
import { useCallback, useMemo, useState } from 'react';
import { useWatch } from 'react-hook-form';
import { useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { SimulatorPlayer } from '~/player/players/simulator/SimulatorPlayer';
import type { SimulatorNode } from '~/player/players/simulator/script';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { askAbout } from '../../../kit/list/askAbout';
import type { ActivityValues } from '../../activityValues';
import { ActivityFormSimulatorConfig } from './ActivityFormSimulatorConfig';
import { ActivityFormSimulatorDecisionTree } from './ActivityFormSimulatorDecisionTree';
import { ActivityFormSimulatorEnd } from './ActivityFormSimulatorEnd';
import './ActivityFormSimulatorParams.css';
import { ActivityFormSimulatorQuestion } from './ActivityFormSimulatorQuestion';
import { ActivityFormSimulatorScene } from './ActivityFormSimulatorScene';
import type { NodeActs } from './SimulatorTreeBox';
import { applySimulatorNodeEdit, deleteSimulatorNode, insertSimulatorNode } from './storyEdits';
import { newEnd, titleOf } from './storyNodes';
import { useStory } from './useStory';

/** The editor for an activity's story, with its scenes, questions and branches. */
export function ActivityFormSimulatorParams() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const activityId = useWatch<ActivityValues, 'activity_id'>({ name: 'activity_id' });
  const { story, change, reset } = useStory();
  // What the open dialog shows: a node, the settings or the preview, and undefined if none is
  // open. A node is held as it was when its box was opened.
  const [open, setOpen] = useState<SimulatorNode | 'config' | 'preview'>();
  const close = () => setOpen(undefined);

  // Applies an edit to the latest scenes and leaves the settings alone. Its identity changes only
  // with `change`, on which the memo of `acts` below depends.
  const changeScenes = useCallback(
    (edit: (scenes: SimulatorNode[]) => SimulatorNode[]) =>
      change((before) => ({ ...before, scenes: edit(before.scenes) })),
    [change],
  );
  // Memoized because the tree needs the same object on each render. A new one would make React
  // draw all boxes again, even when just a dialog opens.
  const acts = useMemo<NodeActs>(
    () => ({
      onOpen: setOpen,
      onAdd: (node, type) => changeScenes((scenes) => insertSimulatorNode(scenes, node, type, t)),
      // The scenes are looked up when the author confirms, not when the question appears, so the
      // deletion works on the story as it is by then.
      onDelete: (node) =>
        dispatch(
          askAbout(
            'vyx.admin.ActivityFormSimulatorParams.DeleteQuestion',
            { count: 1, name: titleOf(node, t) },
            () => changeScenes((scenes) => deleteSimulatorNode(scenes, node.id)),
          ),
        ),
    }),
    [changeScenes, dispatch, t],
  );

  function askToReset() {
    // An unreadable story has no scenes to count, so the question then names 0.
    const count = story?.scenes.length ?? 0;
    const message = fillPlaceholders(t('vyx.admin.ActivityFormSimulatorParams.ResetQuestion'), { count });
    dispatch(showAlert({ message, onConfirm: reset }));
  }
  const resetButton = (
    <Button look="outlined" size="small" icon="sync-alt" clickHandler={askToReset}>
      {t('vyx.admin.ActivityFormSimulatorParams.Reset')}
    </Button>
  );
  // This return must stay below the hooks, which have to run in the same order on every render.
  // The code after it can rely on a story being there.
  if (!story) {
    return (
      <div className="ActivityFormSimulatorParams">
        <MessageAlert type="danger">{t('vyx.admin.ActivityFormSimulatorParams.Unreadable')}</MessageAlert>
        <div className="ActivityFormSimulatorParams__buttons">{resetButton}</div>
      </div>
    );
  }

  const { scenes, config } = story;
  // A story gets at most one end from this page: the button that adds one is hidden as long as
  // such a node exists.
  const hasEnd = scenes.some(({ type }) => type === 'conditional-end');
  // Serves the dialogs for scenes, questions and ends alike. They pass the complete node, in which
  // removed parts may still be present with a mark, so it goes through `applySimulatorNodeEdit`
  // instead of simply taking the old node's place.
  function confirmNode(edited: SimulatorNode) {
    changeScenes((before) => applySimulatorNodeEdit(before, edited, t));
    close();
  }
  function renderDialog() {
    if (!open) return null;
    // The two text values must be ruled out before `open.type` is read below. The preview plays
    // the story as it stands in the editor and closes at its end or on a click outside.
    if (open === 'preview') {
      return <SimulatorPlayer {...story} onClickOutside={close} onSimulatorCompleted={close} />;
    }
    if (open === 'config') {
      return (
        <ActivityFormSimulatorConfig
          config={config}
          onConfirm={(edited) => {
            change((before) => ({ ...before, config: edited }));
            close();
          }}
          onClose={close}
        />
      );
    }
    const editor = { node: open, onConfirm: confirmNode, onClose: close };
    if (open.type === 'scene') {
      return <ActivityFormSimulatorScene {...editor} activityId={activityId} scenes={scenes} />;
    }
    if (open.type === 'question') return <ActivityFormSimulatorQuestion {...editor} scenes={scenes} />;
    // Whatever is neither a scene nor a question is edited as an end.
    return <ActivityFormSimulatorEnd {...editor} scenes={scenes} />;
  }
  return (
    <div className="ActivityFormSimulatorParams">
      <div className="ActivityFormSimulatorParams__buttons">
        {resetButton}
        {!hasEnd && (
          <Button
            look="outlined"
            size="small"
            icon="flag-checkered"
            clickHandler={() => changeScenes((before) => [...before, newEnd(t)])}
          >
            {t('vyx.admin.ActivityFormSimulatorParams.AddEnd')}
          </Button>
        )}
        <Button look="outlined" size="small" icon="cog" clickHandler={() => setOpen('config')}>
          {t('vyx.admin.ActivityFormSimulatorParams.Configure')}
        </Button>
        <Button size="small" icon="play-circle" clickHandler={() => setOpen('preview')}>
          {t('vyx.admin.ActivityFormSimulatorParams.Preview')}
        </Button>
      </div>
      <ActivityFormSimulatorDecisionTree scenes={scenes} acts={acts} />
      {renderDialog()}
    </div>
  );
}
