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
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { hasAllFiles } from '~/shell/loading/pageFiles';
import { isShown } from '~/shell/tour/isShown';
import { menuRowsOf } from '../menu/menuRows';
import { OnboardingContent } from './OnboardingContent';
import { type AnyStage, type StageStep, showsMenu, type TourPlace } from './stages';
import { endStage, putOffStage, recordOf, rememberStep } from './tourRecords';
import { waitingStages } from './tourState';

const GuidedTour = lazyScreen(() => import('~/shell/tour/GuidedTour'), 'GuidedTour', { isOptional: true });

/** How long nothing may load before the tour explains a page. */
const REST_MS = 700;

/** Closes a stage of the guided tour, and with it all stages that would follow on the same screen. */
const leave =
  (current: number, place: TourPlace): AppThunk =>
  (dispatch, getState) => {
    const following = waitingStages(getState(), place).map(({ stage }) => stage);
    for (const stage of new Set([current, ...following])) dispatch(endStage(stage));
  };

/** Index of the step to start at: the last one seen, if people have left the stage halfway. */
function firstStep(state: StoreState, stage: number, length: number): number {
  const { currentStep = 0, totalStep = 0 } = recordOf(state, stage) ?? {};
  return currentStep < totalStep ? Math.min(Math.max(currentStep - 1, 0), length - 1) : 0;
}

interface StageTourProps {
  stage: AnyStage;
  place: TourPlace;
}

/** Shows a stage of the administrators' tour. Steps whose targets are missing on the page are left out. */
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
    // Wait until the page has loaded, because the tour leaves out steps about parts that it doesn't find.
    if (!hasAllFiles(REST_MS)) return;
    // The administration's bar loads late, and its menu is empty until the administrator's rights are known.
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
