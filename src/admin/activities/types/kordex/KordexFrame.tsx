/*
 * Embeds the authoring tool in a frame and turns its messages into form values. The tool's address
 * is computed once and loaded when React attaches the frame; after each load the tool receives the
 * colours. In return it announces a created course, which changes the form at once, or a published
 * package, which goes to `useArrivingCourses` for upload and saving. That hook also supplies the
 * progress and the retry shown above the frame.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { useStore } from 'react-redux';
import { useLocation } from 'react-router';
import { sameId } from '~/core/legacy';
import type { StoreState } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { FILM_PERMISSIONS } from '~/data/framePermissions';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { OnceOnline } from '~/shell/ui/media/OnceOnline';
import type { ActivityValues } from '../../activityValues';
import './KordexFrame.css';
import { type KordexFrameMessage, kordexAddress, kordexColors, kordexOrigin } from './kordexTool';
import { useArrivingCourses } from './useArrivingCourses';

const PERMISSIONS = [...FILM_PERMISSIONS, 'clipboard-write', 'web-share'];

/**
 * Turns a numeric id such as 42 into "42", the form that `parameters` stores. Values of other
 * types pass unchanged and are rejected in `hear`.
 */
const idOf = ({ id }: KordexFrameMessage) => (typeof id === 'number' ? String(id) : id);

/** Shows the authoring tool with the activity's course, and stores each course that people publish there. */
export function KordexFrame() {
  const t = useTranslate();
  const { getState } = useStore<StoreState>();
  const { pathname } = useLocation();
  const { getValues, setValue, formState } = useFormContext<ActivityValues>();
  const frame = useRef<HTMLIFrameElement>(null);
  // The state initializer runs once, which fixes both the address and the identity of the ref
  // callback. A callback made anew in each render would be detached and attached again every time.
  const [openTool] = useState(() => {
    const address = kordexAddress(getState(), getValues('parameters'));
    return (element: HTMLIFrameElement | null) => {
      // React can pass an element again, but reloading the tool would lose unsaved work.
      if (!element || element === frame.current) return;
      // Detaching passes null, which is ignored above, so this ref keeps the last element and can
      // recognise it when it returns.
      frame.current = element;
      // `src` would show the session's token to style sheets, which can read attributes.
      element.contentWindow?.location.replace(address);
    };
  });
  const { take, share, retry } = useArrivingCourses();

  function noteCreated(id: string) {
    // A repeated announcement of the current course must not reset the address of its published
    // package.
    if (sameId(id, getValues('parameters'))) return;
    setValue('parameters', id);
    // The tool has started another course, so drop the address of the one published before.
    setValue('file', formState.defaultValues?.file);
    setValue('full_file_name', formState.defaultValues?.full_file_name);
  }

  // An effect event sees the values of the latest render, although the listener is registered just
  // once.
  const hear = useEffectEvent(({ origin, source, data }: MessageEvent) => {
    // Any window can post messages here. The origin alone isn't enough, because another tab or
    // frame may show the same tool.
    if (origin !== kordexOrigin() || source !== frame.current?.contentWindow) return;
    // Reading fields of null would throw, so a message without data becomes an empty object and
    // ends at the type check.
    const message = (data ?? {}) as KordexFrameMessage;
    const { type, fileUrl } = message;
    const id = idOf(message);
    if (type !== 'courseCreated' && type !== 'scormUpload')
      return console.warn(`Doesn't have action for this ${type}`);
    // Number 0 passes as "0", but a missing or empty id stops here.
    if (typeof id !== 'string' || !id) return;
    if (type === 'courseCreated') noteCreated(id);
    else if (typeof fileUrl === 'string' && fileUrl) take({ id, fileUrl });
  });
  useEffect(() => {
    const listen = (event: MessageEvent) => hear(event);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);

  // The browser delivers the colours only if the frame shows a page of the tool's origin.
  const sendColors = () =>
    frame.current?.contentWindow?.postMessage({ colors: kordexColors(getState(), pathname) }, kordexOrigin());

  return (
    <div className="ActivityFormKordexIFrame FormEngine__Field">
      {share !== undefined && (
        <MessageAlert>
          <div className="ActivityFormKordexIFrame__progress">
            {t('vyx.admin.ActivityFormKordexIFrame.Publishing')}
            <ProgressBar percent={`${100 * share}%`} />
          </div>
        </MessageAlert>
      )}
      {retry && (
        <MessageAlert type="danger" isTold>
          <div className="ActivityFormKordexIFrame__progress">
            {t('vyx.admin.ActivityFormKordexIFrame.NotPublished')}
            <Button look="outlined" size="small" clickHandler={retry}>
              {t('vyx.all.tryagain')}
            </Button>
          </div>
        </MessageAlert>
      )}
      <OnceOnline>
        <iframe
          ref={openTool}
          className="ActivityFormKordexIFrame__frame"
          title={t('vyx.admin.ActivityFormKordexIFrame.IframeTitle')}
          // Without `src`, browsers don't know to whom permissions without an origin belong.
          allow={PERMISSIONS.map((name) => `${name} ${kordexOrigin()}`).join('; ')}
          allowFullScreen
          onLoad={sendColors}
        />
      </OnceOnline>
    </div>
  );
}
