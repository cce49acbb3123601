/*
 * Edits the conditions at the end of a story, each of which leads to a scene of its own. The id of
 * a condition is also the id of its scene, which links the two without a further field. The dialog
 * works on a draft of the list, in which removed conditions are only marked. Confirming hands the
 * node with the whole list to the caller, and the scenes themselves aren't changed here.
 */
import { useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import type { ConditionalPath, SimulatorNode } from '~/player/players/simulator/script';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { Select } from '~/shell/ui/inputs/Select';
import { EditDialog } from './EditDialog';
import './storyDialogs.css';
import { findNode } from './storyEdits';
import { titleOf } from './storyNodes';

interface EndProps {
  node: SimulatorNode;
  /**
   * Only read here, to find the title of the scene that belongs to each condition.
   */
  scenes: SimulatorNode[];
  /**
   * Receives the node with its edited conditions, including those marked as deleted.
   */
  onConfirm: (node: SimulatorNode) => void;
  onClose: () => void;
}

/**
 * Builds a condition with a fresh id, to which no scene belongs yet. The values passed in come
 * last and override the defaults, so `newPath()` means at least 100 points.
 */
const newPath = (path: Partial<ConditionalPath> = {}): ConditionalPath => ({
  id: crypto.randomUUID(),
  condition: 'biggerThan',
  score1: 100,
  score2: '',
  ...path,
});

/**
 * Suggestions for an end without conditions: at least 100, between 150 and 200, and at most 99.
 * With whole scores, 99 and 100 meet without a gap.
 */
const firstPaths = () => [
  newPath(),
  newPath({ condition: 'between', score1: 150, score2: 200 }),
  newPath({ condition: 'smallerThan', score1: 99 }),
];

/** Edits which scene follows at the end of the story, depending on the score. */
export function ActivityFormSimulatorEnd({ node, scenes, onConfirm, onClose }: EndProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Kept in state because `firstPaths` makes random ids. Made anew on each render, the suggestions
  // would have different ids every time. An empty list gets the suggestions too, not only a
  // missing one.
  const [paths] = useState(() => (node.conditionalPaths?.length ? node.conditionalPaths : firstPaths()));
  return (
    <EditDialog
      title={t('vyx.admin.ActivityFormSimulatorParams.EditEnd')}
      medium
      part={paths}
      block="ActivityFormSimulatorEnd"
      onConfirm={(conditionalPaths) => onConfirm({ ...node, type: 'conditional-end', conditionalPaths })}
      onClose={onClose}
    >
      {(edited, change) => {
        // Finds the condition by its id, which stays the same however many others are added or
        // marked as deleted.
        const set = (id: ConditionalPath['id'], changes: Partial<ConditionalPath>) =>
          change((before) => before.map((path) => (path.id === id ? { ...path, ...changes } : path)));
        // Asks first, and even then the condition is only marked in the draft.
        const remove = (id: ConditionalPath['id']) =>
          dispatch(
            showAlert({
              message: t('vyx.admin.ActivityFormSimulatorParams.RemoveQuestion'),
              // The mark hides the row but leaves the condition in the list, so whoever receives
              // the list can tell which one was removed and which scene belonged to it.
              onConfirm: () => set(id, { deleted: true }),
            }),
          );
        return (
          <>
            {edited
              .filter(({ deleted }) => !deleted)
              .map(({ id, condition, score1, score2 }) => {
                // Only this condition uses a second score. Choosing another one empties `score2`,
                // so no unseen upper value stays behind.
                const isBetween = condition === 'between';
                // Without a scene of this id, the row says that a scene is to be created. The list
                // of targets has just this one entry, as the id fixes where the condition leads.
                const scene = findNode(scenes, id);
                return (
                  <div key={id} className="ActivityFormSimulatorEnd__row">
                    <Select
                      label={t('vyx.admin.ActivityFormSimulatorParams.If')}
                      value={condition}
                      options={[
                        {
                          value: 'smallerThan',
                          label: t('vyx.admin.ActivityFormSimulatorParams.AtMost'),
                        },
                        { value: 'between', label: t('vyx.admin.ActivityFormSimulatorParams.Between') },
                        {
                          value: 'biggerThan',
                          label: t('vyx.admin.ActivityFormSimulatorParams.AtLeast'),
                        },
                      ]}
                      onChange={({ target }) =>
                        set(id, {
                          condition: target.value as ConditionalPath['condition'],
                          ...(target.value !== 'between' && { score2: '' }),
                        })
                      }
                    />
                    <InputNumber
                      label={
                        isBetween
                          ? t('vyx.admin.ActivityFormSimulatorParams.ValueA')
                          : t('vyx.admin.ActivityFormSimulatorParams.Score')
                      }
                      value={score1}
                      onChange={({ target }) => set(id, { score1: target.value })}
                    />
                    {isBetween && (
                      <InputNumber
                        label={t('vyx.admin.ActivityFormSimulatorParams.ValueB')}
                        value={score2 ?? ''}
                        onChange={({ target }) => set(id, { score2: target.value })}
                      />
                    )}
                    <Select
                      label={t('vyx.admin.ActivityFormSimulatorParams.Path')}
                      value={id}
                      options={[
                        {
                          value: id,
                          label: scene
                            ? titleOf(scene, t)
                            : t('vyx.admin.ActivityFormSimulatorParams.CreateScene'),
                        },
                      ]}
                    />
                    <IconClickable icon="trash-alt" onClick={() => remove(id)} />
                  </div>
                );
              })}
            <Button
              look="outlined"
              size="small"
              icon="plus"
              clickHandler={() => change((before) => [...before, newPath()])}
            >
              {t('vyx.admin.ActivityFormSimulatorParams.AddCondition')}
            </Button>
          </>
        );
      }}
    </EditDialog>
  );
}
