import type { AppThunk } from '~/core/store/store';
import { lazyScreen } from './lazyScreen';
import type { EditorParams } from './useEditorRoute';

// Every way from the application into the administration. Learners fetch none of its files.

export const EditorNavbar = lazyScreen(() => import('~/admin/kit/host/EditorNavbar'), 'EditorNavbar', {
  isOptional: true,
});

export const EditorShortcuts = lazyScreen(
  () => import('~/admin/shortcuts/EditorShortcuts'),
  'EditorShortcuts',
  { isOptional: true },
);

/** Shows administrators around a learner's page. */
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

/** Stands on the home of administrators whose company has no environment yet, or half of one. */
export const SetupOffer = lazyScreen(() => import('~/admin/trial/trialScreens'), 'SetupOffer', {
  isOptional: true,
});

/** Tells that a track has no module at a place, and offers to write one. */
export const offerNewRound =
  (pathname: string, params: EditorParams): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { offerNewRound: offer } = await import('~/admin/shortcuts/offerNewRound');
    await dispatch(offer(pathname, params));
  };
