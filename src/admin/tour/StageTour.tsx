import { Suspense, useEffect, useState } from 'react';
import { selectUserRelated } from '~/core/environment/userRelated';
import { selectIsAnythingFetching } from '~/core/store/services';
import { type AppThunk, type StoreState, useAppDispatch, useAppSelector } from '~/core/store/store';
import { holdAdminMenu, releaseAdminMenu } from '~/core/store/ui';
import { useInterval } from '~/core/time/useInterval';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { turnEditorModeOn } from '~/core/user/editorMode';
import { selectUserPermissionIds } from '~/core/user/permissions';
import { lazyScreen } from '~/shell/lazyScreen';
import { hasAllFiles } from '~/shell/pageFiles';
import { isShown } from '~/shell/tour/isShown';
import { menuRowsOf } from '../menu/menuRows';
import { OnboardingContent } from './OnboardingContent';
import { type AnyStage, type StageStep, showsMenu, type TourPlace } from './stages';
import { endStage, putOffStage, recordOf, rememberStep } from './tourRecords';
import { waitingStages } from './tourState';

const GuidedTour = lazyScreen(() => import('~/shell/tour/GuidedTour'), 'GuidedTour', { isOptional: true });

/** How long a page has to be at rest before it is explained. */
const REST_MS = 700;

/** Closing a stage also closes those that would follow on this screen. */
const leave =
  (current: number, place: TourPlace): AppThunk =>
  (dispatch, getState) => {
    const following = waitingStages(getState(), place).map(({ stage }) => stage);
    for (const stage of new Set([current, ...following])) dispatch(endStage(stage));
  };

/** The step that was seen last in a stage left halfway. */
function firstStep(state: StoreState, stage: number, length: number): number {
  const { currentStep = 0, totalStep = 0 } = recordOf(state, stage) ?? {};
  return currentStep < totalStep ? Math.min(Math.max(currentStep - 1, 0), length - 1) : 0;
}

interface StageTourProps {
  stage: AnyStage;
  place: TourPlace;
}

/** One stage of the administrators' tour, as far as what it explains is on the page. */
export function StageTour({ stage: { stage, steps, leadsTo }, place }: StageTourProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [shown, setShown] = useState<{ steps: StageStep[]; startAt: number }>();
  const isPageLoading = useAppSelector(selectIsAnythingFetching);
  const { name = '' } = useAppSelector(selectUserRelated);

  const needsBar = leadsTo !== undefined || showsMenu({ steps });
  useEffect(() => {
    if (!needsBar) return;
    dispatch(turnEditorModeOn());
    return () => void dispatch(releaseAdminMenu());
  }, [dispatch, needsBar]);

  const begin = (): AppThunk => (_, getState) => {
    // What has not arrived yet would be taken for something that this page does not have.
    if (!hasAllFiles(REST_MS)) return;
    // The bar comes in a file of its own, and offers nothing before it knows what people may do.
    const isBarReady = isShown('.EditorNavbar') && selectUserPermissionIds(getState()).length > 0;
    if (needsBar && !isBarReady) return;
    const menu = menuRowsOf(getState()).map(({ id }) => `#${id}`);
    const found = steps.filter(
      ({ target, isInMenu }) => !target || (isInMenu ? menu.includes(target) : isShown(target)),
    );
    if (found.every(({ isSuccess }) => isSuccess)) dispatch(putOffStage(stage));
    else setShown({ steps: found, startAt: firstStep(getState(), stage, found.length) });
  };
  useInterval(() => dispatch(begin()), shown || isPageLoading ? null : REST_MS);
  if (!shown) return null;

  const totalSteps = shown.steps.filter(({ isSuccess }) => !isSuccess).length;
  return (
    <Suspense>
      <GuidedTour
        startAt={shown.startAt}
        steps={shown.steps.map(({ text, more = [], isSuccess, isInMenu, ...step }, index) => ({
          ...step,
          prepare: () => dispatch(isInMenu ? holdAdminMenu() : releaseAdminMenu()),
          content: (
            <OnboardingContent
              title={t(`${text}${isSuccess ? '_title' : '_Title'}`)}
              texts={[text, ...more].map((key) => fillPlaceholders(t(key), { UserName: name }))}
              step={index + 1}
              {...{ totalSteps, isSuccess }}
            />
          ),
        }))}
        onStep={(seen) => dispatch(rememberStep(stage, seen, shown.steps.length))}
        onEnd={(hasSeenAll) => dispatch(hasSeenAll ? endStage(stage) : leave(stage, place))}
      />
    </Suspense>
  );
}
