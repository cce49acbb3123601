/*
 * Supplies the question, the hint, the points and the number of messages left to
 * `ColleagueMessages`, which does the loading and sending. The rules and messages are read from
 * the store, so a reloaded list lowers the number left, and that changes the hint and closes the
 * form at zero.
 */
import { selectAcknowledgementRules } from '~/core/round/attempts';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import type { ActivityPlayerProps } from '../../contract';
import { ColleagueMessages } from './ColleagueMessages';
import { ACKNOWLEDGEMENT } from './messageKinds';
import { selectMessages } from './messages';

/** Learners thank colleagues as often as the module asks for, and earn points. */
export function Acknowledgement({ round, activity }: ActivityPlayerProps) {
  const t = useTranslate();
  const { due, perSent, perReceived } = useAppSelector(selectAcknowledgementRules);
  const messages = useAppSelector(selectMessages.acknowledgement);
  // Received messages don't count: with three due, one sent and two received, two are left. The
  // number falls below zero when more were sent than required, so readers must test for `<= 0` and
  // not for zero.
  const left = due - messages.filter(({ statusId }) => statusId === 'sent').length;
  const points = t('vyx.activ.ackno.points');
  return (
    <ColleagueMessages
      {...{ round, activity, left }}
      kind={ACKNOWLEDGEMENT}
      question={
        <>
          <h2 className="Acknowledgement__question">{t('vyx.activ.ackno.description')}</h2>
          <p className="Acknowledgement__question text-sm">
            <strong>
              {perSent} {points}
            </strong>{' '}
            {t('vyx.activ.ackno.persent')} /{' '}
            <strong>
              {perReceived} {points}
            </strong>{' '}
            {t('vyx.activ.ackno.perreceived')}
          </p>
        </>
      }
      hint={
        <MessageAlert type={left > 0 ? 'warning' : 'success'}>
          {left > 0
            ? t('vyx.activ.ackno.pendingsends', { maxAcknowledgementToBeSent: left })
            : t('vyx.activ.ackno.completed')}
        </MessageAlert>
      }
      renderWorth={({ statusId }) => (
        <div className="AcknowledgementItem__col3">
          <strong>{statusId === 'sent' ? perSent : perReceived}</strong> {points}
        </div>
      )}
    />
  );
}
