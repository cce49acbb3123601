import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/FriendlyWarningMessage';
import { useEditorHost } from '../host/editorHost';

interface NoRecordProps {
  /** key of the reason; without it the address names none */
  why?: string;
}

/** Stands where a record's form would, and leads back. */
export function NoRecord({ why = 'vyx.admin.recordEditor.NoneChosen' }: NoRecordProps) {
  const t = useTranslate();
  const { goBack } = useEditorHost();
  return (
    <FriendlyWarningMessage title={t(why)} actionButton={{ label: t('vyx.admin.Back'), onClick: goBack }} />
  );
}
