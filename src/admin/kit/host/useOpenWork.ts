import { useEffect, useEffectEvent } from 'react';
import type { OpenWork } from '~/shell/leaving/heldWork';
import { useEditorHost } from './editorHost';

/** Makes every way out of the screen ask before this work is lost, and wait while it is being saved. */
export function useOpenWork(work: OpenWork) {
  const { openWork } = useEditorHost();
  const current = useEffectEvent(() => work);
  useEffect(
    () =>
      openWork({
        hasChanges: () => current().hasChanges(),
        saving: () => current().saving?.(),
      }),
    [openWork],
  );
}
