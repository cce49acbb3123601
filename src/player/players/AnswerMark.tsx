import { useTranslate } from '~/core/translation/translate';
import { ActivityStatus } from '~/data/activityStatuses';
import { RoundStatusIcon } from '~/shell/ui/RoundStatusIcon';

/** Tells a right answer from a wrong one, not by its colour alone. */
export function AnswerMark({ isRight }: { isRight: boolean }) {
  const t = useTranslate();
  const { status } = isRight ? ActivityStatus.DONE : ActivityStatus.FAILED;
  return (
    <>
      <RoundStatusIcon status={status} icon={isRight ? 'check' : 'times'} />
      <span className="visually-hidden">
        {t(isRight ? 'vyx.activ.quiz.rightchoice' : 'vyx.ui.wronganswer')}
      </span>
    </>
  );
}
