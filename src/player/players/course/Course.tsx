/*
 * Shows a packaged course's statement and image with a button that opens the course in a window or
 * a frame. A copy on the device is looked for first, and its address goes to useCourseWindow,
 * which owns the view state and the functions to open and close. The rendering follows that state:
 * closed, in a window, refused or framed.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { isTrue } from '~/core/legacy';
import { addNotificationWarning } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { translateAsync, useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { IframeWindow } from '~/shell/ui/media/IframeWindow';
import type { ActivityPlayerProps } from '../../contract';
import { useDeviceCopy } from '../../device/useDeviceCopy';
import { ActivityImage } from '../../frame/ActivityImage';
import { Statement } from '../../frame/Statement';
import './Course.css';
import { hasCourse } from './courseAddress';
import '../question.css';
import { useCourseWindow } from './useCourseWindow';

/** A packaged course, which runs in a page of its own and reports its progress from there. */
export function Course(props: ActivityPlayerProps) {
  const { activity } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // useCourseWindow searches this element for the iframe, so IframeWindow has to be rendered
  // inside it.
  const frame = useRef<HTMLDivElement>(null);
  const copy = useDeviceCopy(props, 'Course');
  const { view, open, close } = useCourseWindow(props, frame, copy.address);

  const tellDone = useEffectEvent(async () => {
    // Warns on mounting, and only about an activity that is already done.
    if (!isTrue(activity.isDone)) return;
    dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.activ.course.alert'))));
  });
  useEffect(() => {
    tellDone();
  }, []);

  // While the window is open the button is gone, so the course can't be opened a second time from
  // here. After a refusal it stays, so the learner can try again. This return has to follow all
  // hooks.
  if (view.kind === 'window') {
    return (
      <div className="Course">
        <p className="Course__warning text-semibold">{t('vyx.activ.course.windowwarning')}</p>
      </div>
    );
  }

  return (
    <div className="Course" ref={frame}>
      <div className="Course__body">
        <div className="Course__question">
          <Statement activity={activity} />
          {copy.sign}
        </div>
        <ActivityImage activity={activity} />
      </div>
      <div className="Course__footer">
        {view.kind === 'refused' && (
          <MessageAlert type="warning">{t('vyx.activ.course.windowrefused')}</MessageAlert>
        )}
        {hasCourse(activity) ? (
          <Button look="outlined" clickHandler={open} disabled={copy.isLooking}>
            {t('vyx.all.access')}
          </Button>
        ) : (
          t('vyx.all.Course.ContentNotAvailable')
        )}
      </div>
      {view.kind === 'frame' && (
        <IframeWindow
          url={view.address}
          label={activity.title}
          isOnDevice={Boolean(copy.address)}
          onClose={close}
        />
      )}
    </div>
  );
}
