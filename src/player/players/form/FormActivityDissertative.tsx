/*
 * Draws an open question as a text area whose text is held by the parent, so each keystroke goes
 * up through `onChange` and comes back as `answer`.
 */
import { classNames } from '~/shell/ui/display/classNames';
import '../Essay.css';
import { FormQuestionBox, type FormQuestionProps } from './FormQuestionBox';

/**
 * Without an answer the text is empty rather than undefined, which keeps React in control of the
 * field from the first render.
 */
export function FormActivityDissertative(props: FormQuestionProps) {
  const { question, answer, isClosed, isMissing, onChange } = props;
  return (
    <FormQuestionBox
      block="FormActivityDissertative"
      markClass="FormActivityDissertative__Question_Required"
      {...{ question, isMissing }}
    >
      {(naming) => (
        <div
          className={classNames('Dissertative__answer Essay__answer', isClosed && 'Essay__answer--disabled')}
        >
          <textarea
            rows={6}
            disabled={isClosed}
            value={String(answer ?? '')}
            onChange={({ target }) => onChange(target.value)}
            {...naming}
          />
        </div>
      )}
    </FormQuestionBox>
  );
}
