/*
 * Edits the draw rule of a module in a dialog, working on a local draft of rule, count and groups.
 * The draft is taken from the surrounding form on opening, checked by faultOf on each render, and
 * written back to the form by confirm only if there is no fault. Categories are different:
 * creating, renaming or removing one, or assigning one to an activity, is dispatched at once and
 * doesn't wait for confirm. Closing the dialog therefore drops the draft but keeps those changes.
 */
import { isEqual } from 'es-toolkit';
import { useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { Select } from '~/shell/ui/inputs/Select';
import { SelectDynamic } from '~/shell/ui/inputs/SelectDynamic';
import { WorkDialog } from '../../kit/host/WorkDialog';
import { useScreenLoad } from '../../kit/useScreenLoads';
import type { RoundValues } from '../roundValues';
import { changePlaced } from './changePlaced';
import './DrawRulesPanel.css';
import {
  DRAW_RULES,
  type Draw,
  type DrawGroup,
  type DrawRule,
  drawRuleOf,
  faultOf,
  nextGroup,
  valuesOfDraw,
} from './drawRules';
import { loadQuestionGroups, saveQuestionGroup } from './questionGroups';
import type { RoundActivityLink } from './roundActivityLinks';

interface DrawRulesPanelProps {
  roundId: string;
  /**
   * Must be all of the module's activities, since its length is the upper limit for the count and
   * the basis for checking the draft.
   */
  placed: Pick<RoundActivityLink, 'activity_id' | 'question_group_id' | 'activity'>[];
  /**
   * Called both on cancelling and after a successful confirm.
   */
  onClose: () => void;
}

/**
 * Chooses which of the module's activities learners get, and in which order. The choice is saved with the
 * module.
 */
export function DrawRulesPanel({ roundId, placed, onClose }: DrawRulesPanelProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Needs a form provider above it, as the draft is read from that form and written back to it.
  const form = useFormContext<RoundValues>();
  const { customerId } = useAppSelector(selectIdentity);
  useScreenLoad('questionGroups', loadQuestionGroups(customerId));
  const categories = useAppSelector((state) => selectResults(state, 'questionGroups'));
  // The stored count is used only for partialRandom: with 12 activities and a stored total of 5,
  // that rule opens with 5 and every other rule with 12. The function form makes this run once, so
  // later changes to the form don't overwrite the draft.
  const [draw, setDraw] = useState<Draw>(() => {
    const values = form.getValues();
    const rule = drawRuleOf(values);
    const count = rule === 'partialRandom' ? (values.total_of_activities ?? placed.length) : placed.length;
    return { rule, count, groups: values.question_group_rules ?? [] };
  });
  // Keeps the first draft, as no setter is taken. hasChanges compares by content, so putting every
  // value back by hand counts as unchanged again.
  const [start] = useState(draw);
  // Counts presses of confirm. The fault stays hidden until the first press, and the count is also
  // the alert's key, so each further press mounts a new alert even if the message is the same.
  const [attempts, setAttempts] = useState(0);

  // Both sides are compared as text, so 3 and '3' match. An activity with a null category becomes
  // 'null' and isn't counted for the choice 0.
  const inCategory = (id: unknown) =>
    placed.filter(({ question_group_id }) => String(question_group_id) === String(id)).length;
  // The value 0 stands for no category. Only a status of exactly false hides a category, so one
  // without a status is still offered.
  const options = [
    { value: 0, label: t('vyx.admin.all.Select') },
    ...categories
      .filter(({ status }) => status !== false)
      .map(({ question_group_id, name }) => ({ value: question_group_id, label: name })),
  ];
  // Changing the rule discards the earlier count and groups. Only partialByCategory starts with a
  // group; the others get an empty list, so no groups from an earlier choice remain in the draft.
  const choose = (rule: DrawRule) => {
    const groups = rule === 'partialByCategory' ? [nextGroup(roundId, placed.length)] : [];
    setDraw({ rule, count: placed.length, groups });
  };
  // Builds new objects instead of changing the group in place, because start shares its objects
  // with the first draft and would change along with it, hiding the change from hasChanges.
  const changeGroup = (place: number, change: Partial<DrawGroup>) =>
    setDraw({
      ...draw,
      groups: draw.groups.map((group, index) => (index === place ? { ...group, ...change } : group)),
    });

  // Worked out anew on each render, so it follows both the draft and categories assigned to
  // activities while the dialog is open.
  const fault = faultOf(draw, placed.length, inCategory);
  // The press is counted before the check so that a refused confirm shows its message. The form is
  // written only after the check, so a faulty draft leaves it untouched. The casts serve the types
  // only: the loop writes whatever fields valuesOfDraw returns, not just randomize_activities.
  function confirm() {
    setAttempts(attempts + 1);
    if (fault) return;
    for (const [name, value] of Object.entries(valuesOfDraw(draw))) {
      form.setValue(name as 'randomize_activities', value as boolean);
    }
    onClose();
  }
  // The limit for each group's count is the number of activities in its category, so it moves when
  // activities are reassigned below. Groups are keyed by position, which works because their shown
  // values come from the draft; removing one shifts the rest up, and the last can't be removed.
  // Deleting a category saves it with false as the last argument rather than calling a separate
  // request. Choosing 0 for an activity sends null, since Number('0') || null gives null, which
  // clears its category.
  return (
    <WorkDialog
      medium
      title={t('vyx.admin.RoundFormActivitiesButtonsRules.Rules')}
      customClass="RoundFormActivitiesButtonsRules RoundFormActivitiesButtonsRulesV2"
      hasChanges={!isEqual(draw, start)}
      onClose={onClose}
      onConfirm={confirm}
    >
      <div className="RoundFormActivitiesButtonsRules__body RoundFormActivitiesButtonsRulesV2__body">
        <Select
          id="drawRule"
          customClass="RoundFormActivitiesButtonsRules__rule RoundFormActivitiesButtonsRulesV2__rule"
          label={t('vyx.admin.RoundFormActivitiesButtonsRules.Rules')}
          value={draw.rule}
          options={Object.entries(DRAW_RULES).map(([value, label]) => ({ value, label: t(label) }))}
          onChange={({ target }) => choose(target.value as DrawRule)}
        />
        {draw.rule === 'partialRandom' && (
          <InputNumber
            id="drawCount"
            label={t('vyx.admin.RoundFormActivitiesButtonsRules.Qtde')}
            help={t('vyx.admin.RoundFormActivitiesButtonsRules.QtdeHelp')}
            min={1}
            max={placed.length}
            isWhole
            value={draw.count}
            onChange={({ target }) => setDraw({ ...draw, count: Number(target.value) })}
          />
        )}
        {draw.rule === 'partialByCategory' && (
          <>
            {draw.groups.map((group, place) => (
              <div
                // biome-ignore lint/suspicious/noArrayIndexKey: a rule is known by its place
                key={place}
                className="RoundFormActivitiesButtonsRules__category RoundFormActivitiesButtonsRulesV2__category"
              >
                <SelectDynamic
                  id={`category${place}`}
                  label={t('vyx.admin.RoundFormActivitiesButtonsRules.Category')}
                  options={options}
                  value={group.question_group_id}
                  onChange={({ target }) => changeGroup(place, { question_group_id: Number(target.value) })}
                  onAdd={(text) => dispatch(saveQuestionGroup(text))}
                  onEdit={(id, text) => dispatch(saveQuestionGroup(text, id as number))}
                  onDelete={({ value, label }) =>
                    dispatch(saveQuestionGroup(String(label), value as number, false))
                  }
                />
                <InputNumber
                  id={`categoryCount${place}`}
                  label={`${t('vyx.admin.RoundFormActivitiesButtonsRules.QtdeActivity')} ${inCategory(group.question_group_id)})`}
                  help={t('vyx.admin.RoundFormActivitiesButtonsRules.QtdeActivityHelp')}
                  min={0}
                  max={inCategory(group.question_group_id)}
                  isWhole
                  value={group.total_of_activities}
                  onChange={({ target }) => changeGroup(place, { total_of_activities: Number(target.value) })}
                />
                {draw.groups.length > 1 && (
                  <Button
                    look="outlined"
                    size="tiny"
                    icon="minus"
                    label={t('vyx.admin.RoundFormInputAttempts.Remove')}
                    clickHandler={() => setDraw({ ...draw, groups: draw.groups.toSpliced(place, 1) })}
                  />
                )}
              </div>
            ))}
            <Button
              look="outlined"
              size="tiny"
              icon="plus"
              clickHandler={() =>
                setDraw({ ...draw, groups: [...draw.groups, nextGroup(roundId, placed.length, draw.groups)] })
              }
            >
              {t('vyx.admin.RoundFormActivitiesButtonsRules.AddCategory')}
            </Button>
            <h3>{t('vyx.admin.RoundFormActivitiesButtonsRules.CategoryOfActivities')}</h3>
            {placed.map(({ activity_id, activity, question_group_id }) => (
              <Select
                key={activity_id}
                id={`categoryOf${activity_id}`}
                label={activity.title}
                options={options}
                value={question_group_id ?? 0}
                onChange={({ target }) =>
                  dispatch(
                    changePlaced(roundId, activity_id, { question_group_id: Number(target.value) || null }),
                  )
                }
              />
            ))}
          </>
        )}
        {attempts > 0 && fault && (
          <MessageAlert key={attempts} type="danger" isAnswer>
            {t(fault)}
          </MessageAlert>
        )}
      </div>
    </WorkDialog>
  );
}
