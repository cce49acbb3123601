import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { ActivityPlayerProps } from '../../contract';
import { Statement } from '../../frame/Statement';
import { ColleagueMessages } from './ColleagueMessages';
import { FEEDBACK } from './messageKinds';
import { selectHighestMark } from './messages';

/** Learners give colleagues feedback, with a mark on the module's scale. */
export function FeedbackActivity({ round, activity }: ActivityPlayerProps) {
  const t = useTranslate();
  const highestMark = useAppSelector(selectHighestMark);
  return (
    <ColleagueMessages
      {...{ round, activity, highestMark }}
      kind={FEEDBACK}
      canWrite={highestMark !== undefined}
      question={
        <div className="Acknowledgement__question">
          <Statement activity={activity} />
        </div>
      }
      // Marks and points of sent feedback belong to the colleague, so they are not shown.
      renderWorth={({ statusId, points, scale }) =>
        statusId === 'received' && (
          <>
            <div className="AcknowledgementItem__col3">
              <strong>{points}</strong> {t('vyx.activ.ackno.points')}
            </div>
            <div className="AcknowledgementItem__col4">
              <strong>{scale}</strong> {t('vyx.activ.feedbackNew.Scale')}
            </div>
          </>
        )
      }
    />
  );
}
