import { useTranslate } from '~/core/translation/translate';
import { ActivityStatus } from '~/data/activityStatuses';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';

/** Marks an answer as right or wrong by an icon and a text, because colour alone is not enough. */
export function AnswerMark({ isRight }: { isRight: boolean }) {
  const t = useTranslate();
  const { status } = isRight ? ActivityStatus.DONE : ActivityStatus.FAILED;
  return (
    <>
      <RoundStatusIcon status={status} />
      <span className="visually-hidden">
        {t(isRight ? 'vyx.activ.quiz.rightchoice' : 'vyx.ui.wronganswer')}
      </span>
    </>
  );
}
