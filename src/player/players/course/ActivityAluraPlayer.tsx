/*
 * Shows the card of an outside provider's course and lets the learner open it or confirm their
 * progress. Confirming is triggered from outside through confirmRef; the provider's reply then
 * decides between completing the activity, a warning and an error. Opening first fetches an
 * address that signs the learner in. A spinner is shown while the progress is being asked for.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { openWhenKnown, safeAddress } from '~/core/addresses/addresses';
import { lastHttpUrl } from '~/core/files/fileAddresses';
import { logFailure } from '~/core/log';
import { addNotificationError, addNotificationWarning } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import type { ActivityPlayerProps } from '../../contract';
import './AluraCardActivity.css';
import { findCourseProgress, signedCourseAddress } from './courseProgress';

const WHOLE = 100;

/** A course of an outside provider. Confirming asks the provider for the learner's progress. */
export function ActivityAluraPlayer(props: ActivityPlayerProps) {
  const { activity, onActivityCompleted, onActivityAnswerChange, confirmRef } = props;
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const [isAsking, setIsAsking] = useState(false);

  // An effect event reads the current props, so the effect below can do without dependencies and
  // report the empty answer on mounting instead of after every render.
  const tellShown = useEffectEvent(() => onActivityAnswerChange(activity, ''));
  useEffect(() => {
    tellShown();
  }, []);

  async function report() {
    const progress = await dispatch(findCourseProgress(activity.parameters));
    if (!progress) return dispatch(addNotificationError(t('vyx.admin.Activity.alura.progressNotFound')));
    const { percentage, isConclusion } = progress;
    // Needs both an entry among the conclusions and 100 percent. A conclusion at 99.9 arrives
    // truncated to 99, so it gets the warning and no answer is passed on.
    if (isConclusion && percentage === WHOLE) return onActivityCompleted(activity, String(WHOLE));
    dispatch(addNotificationWarning(t('vyx.admin.Activity.alura.progressNotConcluded')));
    // Progress from the other list ends here even at 100 percent: it becomes the answer, with 0 as
    // the third argument.
    if (!isConclusion) onActivityCompleted(activity, String(percentage), 0);
  }

  function confirm() {
    if (isAsking) return;
    setIsAsking(true);
    // A failed request is only logged, and the learner can confirm again afterwards.
    report()
      .catch(logFailure)
      .finally(() => setIsAsking(false));
  }
  // Without a dependency list the handle is renewed after each render, so it holds the confirm
  // that knows the current isAsking.
  useImperativeHandle(confirmRef, () => confirm);

  const open = () => openWhenKnown(() => dispatch(signedCourseAddress(activity.address))).catch(logFailure);

  return (
    <div className="ExternalActivity">
      {isAsking && <Spinner fullscreen />}
      <div className="ExternalActivity__body">
        <div className="ExternalActivity__question">
          <MessageAlert>{t('vyx.admin.ActivityAluraPlayer.instructRun')}</MessageAlert>
          <AluraCardActivity {...activity} onOpen={open} />
          <div className="ExternalActivity__Statement">
            <MessageAlert>{t('vyx.admin.ActivityAluraPlayer.instructConclusion')}</MessageAlert>
          </div>
        </div>
      </div>
    </div>
  );
}

interface CardProps extends Pick<ActivityPlayerProps['activity'], 'image' | 'title' | 'question'> {
  onOpen: () => void;
}

function AluraCardActivity({ image = '', title, question = '', onOpen }: CardProps) {
  // Some stored addresses are the company's folder followed by the logo's complete address. Only the latter
  // is valid.
  const logo = safeAddress(lastHttpUrl(image));
  return (
    <div className="AluraCardActivity__Card" {...pressable(onOpen, { role: 'link' })}>
      <div className="AluraCardActivity__logo">{logo && <img src={logo} alt="" />}</div>
      <div className="AluraCardActivity__Conteudo">
        <div className="AluraCardActivity__Conteudo__main">
          <div className="AluraCardActivity__Conteudo__title">{title}</div>
          <HtmlContent className="AluraCardActivity__Conteudo__description" html={question} />
        </div>
      </div>
    </div>
  );
}
