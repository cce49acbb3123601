/*
 * Joins a row of `shortcutRows` with the facts and address of the current page, and gives the
 * buttons one function that takes a kind and opens its screen.
 */
import { pick } from 'es-toolkit';
import { useLocation } from 'react-router';
import { saveRedirectTo } from '~/core/session/redirectTo';
import { adminShortcutEvent } from '~/core/statistics/analytics';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import type { EditorShortcutProps } from '~/shell/EditorShortcut';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { screenInUse } from '../screensV2';
import { type Shortcut, type ShortcutKind, shortcutRows } from './shortcutRows';

/** Opens the screen of a shortcut, and remembers the page to return to. */
export function useShortcut({ place, facts }: EditorShortcutProps) {
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  const { pathname, search } = useLocation();

  const open =
    ({ command, reads = [], tabFor, params, event }: Shortcut): AppThunk =>
    (_, getState) => {
      if (event) dispatch(adminShortcutEvent(event));
      saveRedirectTo(pathname + search);
      // Later entries win. `menu:mission` has no `tabFor`, so `activeTab` is undefined at first
      // and its `params` then set it to 4. `origin` comes last, so a row can't replace it. `pick`
      // leaves out facts that the shortcut doesn't read.
      openEditor(screenInUse(getState(), command), {
        ...pick(facts, reads),
        activeTab: tabFor?.(getState()),
        ...params,
        origin: 'shortcut',
      });
    };
  return (kind: ShortcutKind) => {
    const shortcut = shortcutRows[place]?.[kind];
    // A kind that the place lacks does nothing.
    if (shortcut) dispatch(open(shortcut));
  };
}
