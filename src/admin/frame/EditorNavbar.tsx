/*
 * Draws the administration's bar and, next to it, the addressed screen and the editor of texts.
 * The address yields a command and the rights yield a status, and a screen is rendered only when
 * there is a command and the status is `known`. If loading the rights fails, the bar offers a
 * retry in place of the screen. The bar also loads the customer's token, and the list of
 * environments whenever no screen is open.
 */
import { Suspense, useEffect } from 'react';
import { loadCompetitionsDecentralizeManagement } from '~/core/environment/decentralized';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { loadCustomerTokenSync } from '~/core/user/customerToken';
import { MAX_TAKE } from '~/data/listConstants';
import { useIsAppMode } from '~/learner/layout/useIsAppMode';
import { HeldNavigation } from '~/shell/leaving/HeldNavigation';
import { passWork } from '~/shell/leaving/heldWork';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { useEditorBarPosition } from '~/shell/theme/useEditorBarPosition';
import { classNames } from '~/shell/ui/display/classNames';
import { AddressedScreen } from './AddressedScreen';
import { BarControls } from './BarControls';
import './EditorNavbar.css';
import { EditorLogo } from './EditorLogo';
import { NpsSurveyLoader } from './NpsSurveyLoader';
import { RightsFailure } from './RightsFailure';
import { useAddressedScreen } from './useAddressedScreen';
import { useEditorRights } from './useEditorRights';

/**
 * Created once, outside the component: a new lazy component at each render would make React mount
 * the text editor afresh and lose its state.
 */
const TextEditing = lazyScreen(() => import('../wording/TextEditing'), 'TextEditing', {
  isOptional: true,
});

/** The administration's bar on every page, and the screen that the address names. */
export function EditorNavbar() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const { status, loadAgain } = useEditorRights();
  const position = useEditorBarPosition() ?? 'top';
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const isAppMode = useIsAppMode();
  const command = useAddressedScreen();
  const isEditingTexts = useAppSelector(({ ui }) => ui.labelEditMode);
  useEffect(() => {
    dispatch(loadCustomerTokenSync(customerId));
  }, [dispatch, customerId]);
  // Going from the page to a screen turns this false and loads nothing, and moving between two
  // screens keeps it false. Closing the last one turns it true, which loads the list again.
  const isOnPage = command === undefined;
  useEffect(() => {
    // Reload the page's list of environments, because administration screens replace it by their search
    // results and change its records.
    if (isOnPage) dispatch(loadCompetitionsDecentralizeManagement(customerId, 0, MAX_TAKE));
  }, [dispatch, customerId, isOnPage]);

  const title = t('vyx.admin.editorNavBar.EnableEdit');
  // While the status is `loading`, no screen is rendered, because it would be judged by rights
  // that haven't arrived, and a refusal removes the query from the address. The text editor lies
  // outside the screen's dialog, so it needs its own `HeldNavigation`.
  return (
    // Outside a `section`, screen readers would announce this `header` as a second banner of the page.
    <section aria-label={title}>
      <header
        data-testid="EditorNavbar"
        className={classNames(
          'EditorNavbar',
          isExpanded ? 'EditorNavbar--expandedView' : 'EditorNavbar--defaultView',
          `EditorNavbar--${position}`,
          isAppMode && 'EditorNavbar--app-mode',
        )}
      >
        <NpsSurveyLoader />
        <EditorLogo />
        <div className="EditorNavbar__title text-sm color-light">{title}</div>
        <BarControls side={position === 'side'} />
        {status === 'failed' && <RightsFailure onRetry={loadAgain} />}
      </header>
      {command && status === 'known' && <AddressedScreen command={command} />}
      {isEditingTexts && (
        <Suspense fallback={null}>
          <HeldNavigation pass={passWork}>
            <TextEditing />
          </HeldNavigation>
        </Suspense>
      )}
    </section>
  );
}
