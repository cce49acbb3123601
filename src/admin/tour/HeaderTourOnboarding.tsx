/*
 * Shows the header button and menu with the first steps of an administrator, and leads from a step
 * to its place in the guided tour. The rows come from the store combined with `flags`, which load
 * on mounting and again whenever the menu opens. Choosing a row closes the menu, then either
 * reopens the stage of that row through `show` or continues the whole tour through `goOn`. Both
 * end in `open`, which navigates to the stage.
 */
import { isEqual } from 'es-toolkit';
import { useEffect, useRef, useState } from 'react';
import { useLocation, useNavigate, useParams } from 'react-router';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { selectCanSeeEditorMode, turnEditorModeOn } from '~/core/user/editorMode';
import { DropdownMenu } from '~/learner/header/DropdownMenu';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { ClickOutside } from '~/shell/ui/dialogs/ClickOutside';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { type ChecklistFlags, checklistOf, loadChecklist, stageOf } from './checklist';
import './HeaderTourOnboarding.css';
import { stageAddress } from './stageAddress';
import { isPage, type TourStage } from './stages';
import { areRecordsKnown, loadTourRecords, reopenStage, reopenTour } from './tourRecords';
import { resumeTour, selectNextStage } from './tourState';

/** Checklist of an administrator's first steps, with a link to each. */
export function HeaderTourOnboarding() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const { competitionId, trackId } = useParams();
  const [isExpanded, setIsExpanded] = useState(false);
  // Undefined until the first load ends. Until then the rows show a spinner and the button isn't
  // highlighted.
  const [flags, setFlags] = useState<ChecklistFlags>();
  const buttonRef = useRef<HTMLButtonElement>(null);
  // Compares by content, so a newly built list with equal rows doesn't render the component again.
  const rows = useAppSelector((state) => checklistOf(state, flags), isEqual);

  useEffect(() => {
    dispatch(loadTourRecords());
    dispatch(loadChecklist()).then(setFlags);
  }, [dispatch]);

  // Opens or closes the menu and puts the focus on its button, so that closing doesn't leave it on
  // a menu item. A click outside closes the menu without this, and the focus isn't moved.
  function toggle() {
    buttonRef.current?.focus();
    // Steps may have been completed on other screens, so the checklist reloads.
    if (!isExpanded) dispatch(loadChecklist()).then(setFlags);
    setIsExpanded(!isExpanded);
  }
  useWayOut(toggle, { isOpen: isExpanded });

  const open =
    (stage?: TourStage): AppThunk =>
    (_, getState) => {
      // Callers may pass the result of a search for a stage directly; without a stage nothing
      // happens.
      if (!stage) return;
      // Administration screens only open in the editor mode.
      if (!isPage(stage.place)) dispatch(turnEditorModeOn());
      // Reads the state only now, so that the address takes the editor mode switched on above into
      // account.
      navigate(stageAddress(getState(), stage, { pathname, competitionId, trackId }));
    };
  // Continues the tour at its next stage, or offers to start again if none is left.
  const goOn = (): AppThunk<Promise<void>> => async (_, getState) => {
    await dispatch(loadTourRecords({ isAskedFor: true }));
    // Without the records, a missing next stage wouldn't prove that the tour is finished, so the
    // question below must not appear.
    if (!areRecordsKnown(getState())) return;
    if (selectNextStage(getState())) {
      // The inner dispatch runs first and returns the stage to open.
      dispatch(open(dispatch(resumeTour())));
      return;
    }
    const message = t('vyx.admin.HeaderTourOnboarding.Again');
    // The tour must be reopened first: `selectNextStage` then reads the changed state and finds a
    // stage again.
    const restart = () => {
      dispatch(reopenTour());
      dispatch(open(selectNextStage(getState())));
    };
    // Choosing the row has closed the menu, so declining opens it again.
    dispatch(showAlert({ message, onConfirm: restart, onDismiss: () => setIsExpanded(true) }));
  };
  // Reopens one stage, even one already seen, and goes there. Unlike `open` alone, it also turns
  // the editor mode on for stages on pages, if the user can see that mode.
  const show =
    (stage: TourStage): AppThunk =>
    (_, getState) => {
      dispatch(reopenStage(stage.stage));
      if (selectCanSeeEditorMode(getState())) dispatch(turnEditorModeOn());
      dispatch(open(stage));
    };

  // Feeds the count, the label and the progress bar: 3 of 4 rows done give 75%.
  const done = rows.filter(({ isDone }) => isDone).length;
  const title = t('vyx.admin.HeaderTourOnboarding.Title');
  return (
    <ClickOutside onClickOutside={() => setIsExpanded(false)}>
      <div
        className={classNames(
          'HeaderTourOnboarding',
          flags && done < rows.length && 'HeaderTourOnboarding__alert',
        )}
      >
        <button
          ref={buttonRef}
          type="button"
          className="HeaderNotification__button HeaderTourOnboarding__Question"
          aria-haspopup="menu"
          aria-expanded={isExpanded}
          aria-label={`${title} (${done}/${rows.length})`}
          title={title}
          onClick={toggle}
        >
          <Icon name="question" />
        </button>
        <DropdownMenu
          anchorRef={buttonRef}
          label={title}
          expanded={isExpanded}
          orientation="right"
          header={
            <>
              <h2>{title}</h2>
              <ProgressBar
                percent={`${(done / rows.length) * 100}%`}
                className="HeaderTourOnboarding__progress"
              />
              {done}/{rows.length}
            </>
          }
          items={rows.map(({ id, label, stage, isDone }) => ({
            key: id,
            icon: flags ? (isDone ? 'check-square' : ['far', 'square']) : 'spinner',
            label: (
              <span className={stage || isDone ? undefined : 'HeaderTourOnboarding_tour'}>
                {t(label)} {!isDone && <Icon name="play-circle" className="HeaderTourOnboarding__PlayTour" />}
              </span>
            ),
            onClick: () => {
              // Closes the menu before the navigation. As it is open at this point, `toggle`
              // doesn't reload the checklist.
              toggle();
              dispatch(stage ? show(stageOf(stage)!) : goOn());
            },
          }))}
        />
      </div>
    </ClickOutside>
  );
}
