/*
 * Edits a question of the story together with its options, each of which has points and leads to
 * another node. The dialog keeps text and options in a draft, where an option is known by its
 * place in the list. An option without a valid target is shown as leading to a new scene, under an
 * id prepared for that place. Confirming writes these ids into the options and passes the node on;
 * new nodes aren't created here.
 */
import { useState } from 'react';
import { sameId } from '~/core/legacy';
import { useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import type { SimulatorNode } from '~/player/players/simulator/script';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { NamedPart } from '~/shell/ui/display/PartName';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Select } from '~/shell/ui/inputs/Select';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import { EditDialog } from './EditDialog';
import './storyDialogs.css';
import { type EditedChoice, findNode, NEW_QUESTION, NEW_SCENE } from './storyEdits';
import { titleOf } from './storyNodes';

interface QuestionProps {
  node: SimulatorNode;
  /**
   * The whole story, used to offer its other nodes as targets and to check that a chosen target
   * still exists.
   */
  scenes: SimulatorNode[];
  onConfirm: (node: SimulatorNode) => void;
  onClose: () => void;
}

/**
 * Texts, because the options of the select use them as values. An added option starts with the
 * number 100 instead, so a score can be either.
 */
const SCORES = ['100', '50', '0'].map((score) => ({ value: score, label: score }));

/** Edits a question with its options, their points and the scenes that follow them. */
export function ActivityFormSimulatorQuestion({ node, scenes, onConfirm, onClose }: QuestionProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Beginnings of the ids for nodes that don't exist yet. The prefix tells which kind to create,
  // and the place of the option completes the id: the third option gets the scene id ending in
  // `-2`. State keeps them the same while the dialog is open, or a chosen new question would no
  // longer be recognized after the next render.
  const [made] = useState(() => ({
    scene: `${NEW_SCENE}${crypto.randomUUID()}-`,
    question: `${NEW_QUESTION}${crypto.randomUUID()}-`,
  }));
  // A question can't be chosen as the target of its own options.
  const others = scenes.filter(({ id }) => !sameId(id, node.id));

  /**
   * Id of the scene or question that follows an option. If nothing follows yet, returns a new id, and Confirm
   * creates a scene with that id.
   */
  function targetOf({ goSceneId }: EditedChoice, place: number) {
    // The new question of this place counts as known although no such node exists yet. Without
    // this, choosing it would jump back to the new scene.
    const isKnown = goSceneId === made.question + place || findNode(scenes, goSceneId);
    // An empty target and one whose node is gone both end here. So does a new scene that was
    // chosen by hand, which yields the same id again.
    return isKnown && goSceneId ? goSceneId : made.scene + place;
  }
  // Options marked as deleted keep their places here. Leaving them out would shift the later ones,
  // and the id of a new question chosen at place 2 would no longer match at place 1.
  const withTargets = (choices: EditedChoice[]) =>
    choices.map((choice, place) => ({ ...choice, goSceneId: targetOf(choice, place) }));

  return (
    <EditDialog
      title={t('vyx.admin.ActivityFormSimulatorParams.EditQuestion')}
      medium
      part={{
        text: node.question?.question ?? '',
        choices: (node.question?.choices ?? []) as EditedChoice[],
      }}
      block="ActivityFormSimulatorQuestion"
      onConfirm={({ text, choices }) =>
        onConfirm({ ...node, question: { question: text, choices: withTargets(choices) } })
      }
      onClose={onClose}
    >
      {({ text, choices }, change) => {
        // The last option that isn't deleted has no button to remove it, so a question that has
        // options keeps at least one.
        const left = choices.filter(({ deleted }) => !deleted).length;
        // Changes the option at one place and keeps all others as the same objects. This relies on
        // the list never getting shorter while the dialog is open.
        const set = (place: number, changes: Partial<EditedChoice>) =>
          change((before) => ({
            ...before,
            choices: before.choices.map((one, index) => (index === place ? { ...one, ...changes } : one)),
          }));
        const remove = (place: number) =>
          dispatch(
            showAlert({
              message: t('vyx.admin.ActivityFormSimulatorParams.RemoveQuestion'),
              // Marks the option instead of taking it out, as places serve as React keys and as
              // part of the new ids.
              onConfirm: () => set(place, { deleted: true }),
            }),
          );
        const add = () =>
          change((before) => {
            // Counts deleted options too. With three options, one of them deleted, the next is
            // number 4, so its suggested name doesn't repeat that of the third.
            const number = before.choices.length + 1;
            const choice = fillPlaceholders(t('vyx.admin.ActivityFormSimulatorParams.NewChoice'), { number });
            // The empty target makes `targetOf` choose a new scene until the author picks
            // something else.
            return { ...before, choices: [...before.choices, { choice, score: 100, goSceneId: '' }] };
          });
        return (
          <>
            <TextArea
              rows={3}
              ariaLabel={t('vyx.admin.ActivityFormSimulatorParams.QuestionText')}
              placeholder={t('vyx.admin.ActivityFormSimulatorParams.QuestionText')}
              value={text}
              onChange={({ target }) => change((before) => ({ ...before, text: target.value }))}
            />
            {choices.map((choice, place) =>
              choice.deleted ? null : (
                // biome-ignore lint/suspicious/noArrayIndexKey: one that goes keeps its place until Confirm
                <NamedPart key={place} name={choice.choice}>
                  <div className="ActivityFormSimulatorQuestion__row">
                    <InputText
                      label={t('vyx.admin.ActivityFormSimulatorParams.Choice')}
                      placeholder={t('vyx.admin.ActivityFormSimulatorParams.Choice')}
                      value={choice.choice}
                      onChange={({ target }) => set(place, { choice: target.value })}
                    />
                    <Select
                      label={t('vyx.admin.ActivityFormSimulatorParams.Target')}
                      value={targetOf(choice, place)}
                      options={[
                        {
                          value: made.scene + place,
                          label: t('vyx.admin.ActivityFormSimulatorParams.CreateScene'),
                        },
                        {
                          value: made.question + place,
                          label: t('vyx.admin.ActivityFormSimulatorParams.CreateQuestion'),
                        },
                        ...others.map((other) => ({ value: other.id, label: titleOf(other, t) })),
                      ]}
                      onChange={({ target }) =>
                        set(place, { goSceneId: findNode(scenes, target.value)?.id ?? target.value })
                      }
                    />
                    <Select
                      label={t('vyx.admin.ActivityFormSimulatorParams.Score')}
                      value={choice.score}
                      options={SCORES}
                      onChange={({ target }) => set(place, { score: target.value })}
                    />
                    {left > 1 && <IconClickable icon="trash-alt" onClick={() => remove(place)} />}
                  </div>
                </NamedPart>
              ),
            )}
            <Button look="outlined" size="small" icon="plus" clickHandler={add}>
              {t('vyx.admin.ActivityFormSimulatorParams.AddChoice')}
            </Button>
          </>
        );
      }}
    </EditDialog>
  );
}
