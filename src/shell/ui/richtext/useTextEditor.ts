import { type RefObject, useCallback, useEffect, useEffectEvent, useState } from 'react';
import { logFailure } from '~/core/log';
import { tellFailure } from '~/core/requests/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { TextEditor } from './textEditor';

/** Loads the text editor and starts it in an element. `retry` is set only after loading has failed. */
export function useTextEditor(rootRef: RefObject<HTMLElement | null>) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  /** Tells people that pictures can't be inserted as data, but must be uploaded to the media library. */
  const refusePicture = useEffectEvent(() => window.alert(t('vyx.admin.RichText.PictureRefused')));
  const [editor, setEditor] = useState<TextEditor>();
  const [attempt, setAttempt] = useState(1);
  const [hasFailed, setHasFailed] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt starts over
  useEffect(() => {
    let isGone = false;
    let created: TextEditor | undefined;
    import('./textEditor')
      .then(({ createTextEditor }) => {
        if (isGone || !rootRef.current) return;
        created = createTextEditor(rootRef.current, () => refusePicture());
        setEditor(created);
      })
      .catch((error: unknown) => {
        logFailure(error);
        if (isGone) return;
        setHasFailed(true);
        dispatch(tellFailure(error, 'vyx.ui.textfailed'));
      });
    return () => {
      isGone = true;
      created?.destroy();
      setEditor(undefined);
    };
  }, [attempt, dispatch, rootRef]);

  const retry = useCallback(() => {
    setHasFailed(false);
    setAttempt((count) => count + 1);
  }, []);
  return { editor, retry: hasFailed ? retry : undefined };
}
