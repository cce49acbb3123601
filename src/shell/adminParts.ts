import type { AppThunk } from '~/core/store/store';
import { lazyScreen } from './loading/lazyScreen';
import type { EditorParams } from './routes/useEditorRoute';

// All imports from the application into the administration, so that learners download none of its files.

export const EditorNavbar = lazyScreen(() => import('~/admin/frame/EditorNavbar'), 'EditorNavbar', {
  isOptional: true,
});

export const EditorShortcuts = lazyScreen(
  () => import('~/admin/shortcuts/EditorShortcuts'),
  'EditorShortcuts',
  { isOptional: true },
);

/** Explains the administration on the learner's pages. */
export const AdminTour = lazyScreen(() => import('~/admin/tour/AdminTour'), 'AdminTour', {
  isOptional: true,
});

export const HeaderTourOnboarding = lazyScreen(
  () => import('~/admin/tour/HeaderTourOnboarding'),
  'HeaderTourOnboarding',
  { isOptional: true },
);

export const AlertOnboarding = lazyScreen(() => import('~/admin/tour/AlertOnboarding'), 'AlertOnboarding', {
  isOptional: true,
});

/** Shown on the home of administrators while their company's first environment is missing or incomplete. */
export const SetupOffer = lazyScreen(() => import('~/admin/trial/trialScreens'), 'SetupOffer', {
  isOptional: true,
});

/**
 * Tells administrators that they have clicked an empty place of a track, and offers to create a module there.
 */
export const offerNewRound =
  (pathname: string, params: EditorParams): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { offerNewRound: offer } = await import('~/admin/shortcuts/offerNewRound');
    await dispatch(offer(pathname, params));
  };
