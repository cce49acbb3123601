import { useState } from 'react';
import { tellFailure } from '~/core/requests/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { abortImport, type ImportJob } from './importQueue';

interface AbortImportProps {
  data: ImportJob;
  onEnd: () => void;
}

/** Cancels an import that has not begun yet. */
export function AbortImport({ data: { id, jobStatus }, onEnd }: AbortImportProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [isSending, setIsSending] = useState(false);
  if (jobStatus !== 'waiting') return null;

  async function abort() {
    setIsSending(true);
    await dispatch(abortImport(id)).catch((error) => dispatch(tellFailure(error, 'vyx.admin.ErrorSave')));
    setIsSending(false);
    // Reload the list even after a failure: the import may have begun by then.
    onEnd();
  }
  return (
    <Button size="small" look="outlined" icon="ban" disabled={isSending} clickHandler={abort}>
      {t('vyx.admin.ImportData.Abort')}
    </Button>
  );
}
