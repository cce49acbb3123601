import type { ReactNode } from 'react';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { isScreenMeant } from '../rights';

/** Shows a screen only to the administrators for whom it is meant; others see a refusal. */
export function MeantOnly({ command, children }: { command: EditorCommand; children: ReactNode }) {
  const t = useTranslate();
  const isMeant = useAppSelector((state) => isScreenMeant(state, command));
  return isMeant ? children : <FriendlyWarningMessage title={t('vyx.ui.notallowed')} />;
}
