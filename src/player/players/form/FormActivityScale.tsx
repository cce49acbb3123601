/*
 * Draws a scale question by handing its limits and current answer to `FormScale`, inside the frame
 * that other questions use, too.
 */
import { FormQuestionBox, type FormQuestionProps } from './FormQuestionBox';
import { FormScale } from './FormScale';

/**
 * `naming` goes to the scale as a whole, whose radio group carries it; the steps keep their
 * numbers as names.
 */
export function FormActivityScale(props: FormQuestionProps) {
  const { question, answer, isClosed, isMissing, onChange } = props;
  return (
    <FormQuestionBox
      block="FormActivityScale"
      markClass="FormActivityAlternative__Question_Required"
      {...{ question, isMissing }}
    >
      {(naming) => (
        <>
          {question.statement && <p className="FormActivityScale__Statement">{question.statement}</p>}
          <FormScale
            from={question.start_value}
            to={question.end_value}
            value={answer}
            {...{ isClosed, onChange, naming }}
          />
        </>
      )}
    </FormQuestionBox>
  );
}
