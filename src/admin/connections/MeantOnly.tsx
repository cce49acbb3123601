import type { ReactNode } from 'react';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { isScreenMeant } from '../kit/host/rights';

/** A screen for some administrators; others who open its address read that they may not. */
export function MeantOnly({ command, children }: { command: EditorCommand; children: ReactNode }) {
  const t = useTranslate();
  const isMeant = useAppSelector((state) => isScreenMeant(state, command));
  return isMeant ? children : <FriendlyWarningMessage title={t('vyx.ui.notallowed')} />;
}
