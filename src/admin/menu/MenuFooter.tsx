/*
 * Lists the footer's possible rows in a table, keeps those that are offered and draws them as menu
 * items. A click hands the row's event name and action to the parent's `choose`, which decides
 * when the action runs. The training row also sets local state, which shows a full-screen spinner
 * while the sign-on is under way.
 */
import { useState } from 'react';
import { openUrl } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { moveEditorBar } from '~/core/user/editorMode';
import { openFeedbackPortal } from '~/core/user/feedbackPortal';
import { useCanBarBeAtSide } from '~/shell/theme/useEditorBarPosition';
import { Spinner } from '~/shell/ui/display/Spinner';
import { EditorNavbarDropdownItem } from './EditorNavbarDropdownItem';
import { openTraining } from './trainingSignOn';

interface MenuFooterProps {
  choose: (event: string, action: () => void) => void;
}

/**
 * Links to help for administrators, if the deployment has addresses for them, and a row that moves the
 * administration's bar to the top or the side.
 */
export function MenuFooter({ choose }: MenuFooterProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [isSigningOn, setIsSigningOn] = useState(false);
  const { helpPortalAddress, feedbackPortalAddress, trainingPortal } = appConfig();
  const hasChoice = useCanBarBeAtSide();

  // The spinner is removed in `finally`, so it doesn't stay on screen after a failure.
  // `openTraining` logs a failed sign-on itself, so no message is shown from here.
  function openTrainingPortal() {
    setIsSigningOn(true);
    dispatch(openTraining()).finally(() => setIsSigningOn(false));
  }
  // The first element is only tested for truth, so an address, a configuration object or a boolean
  // will do. The event names are fixed text rather than translation keys, which keeps them the
  // same in analytics whatever language the person uses. The last row has no icon because it stays
  // in the application.
  const rows: [isOffered: unknown, label: string, event: string, action: () => void, icon?: string][] = [
    [
      helpPortalAddress,
      'vyx.admin.editorNavBarDropdown.HelpPortal',
      'Portal de ajuda',
      () => openUrl(helpPortalAddress ?? ''),
      'external-link-alt',
    ],
    [
      feedbackPortalAddress,
      'vyx.admin.editorNavBarDropdown.SuggestImprovement',
      'Propor Melhorias',
      () => dispatch(openFeedbackPortal()),
      'external-link-alt',
    ],
    [
      trainingPortal,
      'vyx.admin.editorNavBarDropdown.OrvaneTraining',
      'Treinamento Orvane',
      openTrainingPortal,
      'external-link-alt',
    ],
    [
      hasChoice,
      'vyx.admin.editorNavBarDropdown.ChangeEditorView',
      'Alternar exibição deste menu',
      () => dispatch(moveEditorBar()),
    ],
  ];
  return (
    <>
      {rows
        .filter(([isOffered]) => isOffered)
        .map(([, label, event, action, icon]) => (
          <EditorNavbarDropdownItem
            key={label}
            label={t(label)}
            icon={icon}
            onClick={() => choose(event, action)}
          />
        ))}
      {isSigningOn && <Spinner fullscreen />}
    </>
  );
}
