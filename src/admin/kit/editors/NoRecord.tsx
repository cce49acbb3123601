import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { useEditorHost } from '../host/editorHost';
import { chooseFirst } from '../list/ListButtons';
import type { ListFilterName } from '../list/types';

export interface NoRecordProps {
  /** translation key of the reason; by default, that the address names no record */
  why?: string;
  description?: string;
  /** translation key of the button's label */
  back?: string;
  /** the parent record that a new record needs but the address does not name */
  missing?: ListFilterName;
}

/** Shown in place of a form that has no record to edit, with a button that leads back. */
export function NoRecord({
  why = 'vyx.admin.recordEditor.NoneChosen',
  description,
  back = 'vyx.admin.Back',
  missing,
}: NoRecordProps) {
  const t = useTranslate();
  const { goBack } = useEditorHost();
  return (
    <FriendlyWarningMessage
      title={missing ? chooseFirst(t, missing) : t(why)}
      description={description && t(description)}
      actionButton={{ label: t(back), onClick: goBack }}
    />
  );
}
