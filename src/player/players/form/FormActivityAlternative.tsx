/*
 * Draws a question's choices as checkboxes and holds no state: each change goes to `onChange` as a
 * whole new answer, built from the current one and the changed tick. Choices stand by `order`, and
 * by id where that is equal.
 */
import { sortBy } from 'es-toolkit';
import { isTicked, withChoice } from '~/core/questionnaire/answers';
import { classNames } from '~/shell/ui/display/classNames';
import '../Quiz.css';
import { FormQuestionBox, type FormQuestionProps } from './FormQuestionBox';

/** A question with choices, of which any number may be ticked. */
export function FormActivityAlternative(props: FormQuestionProps) {
  const { question, answer, isClosed, isMissing, onChange } = props;
  // The box's naming attributes are split up here. The question's text names the group only,
  // because `aria-labelledby` on a checkbox would override the label with its choice. The
  // attributes for a missing answer go to each checkbox, so a learner hears of the problem at
  // whichever one has the focus.
  return (
    <FormQuestionBox
      block="FormActivityAlternative"
      markClass="FormActivityAlternative__Question_Required"
      {...{ question, isMissing }}
    >
      {({ 'aria-labelledby': labelledBy, ...problem }) => (
        // biome-ignore lint/a11y/useSemanticElements: the question around it names the group
        <div role="group" aria-labelledby={labelledBy} className="FormActivityAlternative__Choices">
          {sortBy(question.form_choices, ['order', 'form_choice_id']).map(({ form_choice_id, choice }) => (
            <label
              key={form_choice_id}
              className={classNames(
                'FormAlternative__Alternatives QuizAnswer',
                isClosed && 'QuizAnswer--disabled',
              )}
            >
              <input
                type="checkbox"
                className="FormAlternative_Checkbox QuizAnswer__input"
                value={form_choice_id}
                checked={isTicked(answer, form_choice_id)}
                disabled={isClosed}
                onChange={({ target }) =>
                  onChange(withChoice(question, answer, { form_choice_id, isSelected: target.checked }))
                }
                {...problem}
              />
              <span className="FormAlternative__Label QuizAnswer__label">{choice}</span>
            </label>
          ))}
        </div>
      )}
    </FormQuestionBox>
  );
}
