import type { AppThunk } from '~/core/store/store';
import { lazyScreen } from './lazyScreen';
import type { EditorParams } from './useEditorRoute';

// Every way from the application into the administration. Only administrators who switched it on fetch its files.

export const EditorNavbar = lazyScreen(() => import('~/admin/host/EditorNavbar'), 'EditorNavbar', {
  isOptional: true,
});

export const EditorShortcuts = lazyScreen(
  () => import('~/admin/shortcuts/EditorShortcuts'),
  'EditorShortcuts',
  { isOptional: true },
);

/** Tells that a track has no module at a place, and offers to write one. */
export const offerNewRound =
  (pathname: string, params: EditorParams): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { offerNewRound: offer } = await import('~/admin/shortcuts/offerNewRound');
    await dispatch(offer(pathname, params));
  };
