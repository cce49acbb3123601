import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/FriendlyWarningMessage';
import { useEditorHost } from '../host/editorHost';
import { chooseFirst } from '../list/ListButtons';
import type { ListFilterName } from '../list/types';

export interface NoRecordProps {
  /** key of the reason; without it the address names none */
  why?: string;
  description?: string;
  /** key of what the button says */
  back?: string;
  /** what a new record lies in, where the address does not name it */
  missing?: ListFilterName;
}

/** Stands where a record's form would, and leads back. */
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
