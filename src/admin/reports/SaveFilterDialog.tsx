/*
 * Asks for a name and saves the record that filterNamed makes from it, in place of an existing
 * filter if an id is given. The promise of the save goes to wait as well as to onSaved, through
 * which the caller closes the dialog.
 */
import { useState } from 'react';
import { logFailure } from '~/core/log';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { InputText } from '~/shell/ui/inputs/InputText';
import { useSaving } from '../kit/host/useSaving';
import { WorkDialog } from '../kit/host/WorkDialog';
import { type savedFilterOf, saveReportFilter } from './savedFilters';

interface SaveFilterDialogProps {
  /** name to start with */
  name: string;
  /** id of the saved filter to replace */
  reportFilterId?: number;
  /** makes the record to save from the name that people have entered */
  filterNamed: (name: string) => ReturnType<typeof savedFilterOf>;
  onClose: () => void;
  onSaved: (name: string) => void;
}

/** Saves the filters and columns of a result under a name. */
export function SaveFilterDialog(props: SaveFilterDialogProps) {
  const { name: before, reportFilterId, filterNamed, onClose, onSaved } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { isSaving, saving, wait } = useSaving();
  // Compared with the initial name in hasChanges, so even an added space counts as a change.
  const [name, setName] = useState(before);
  const [isMissed, setIsMissed] = useState(false);

  function confirm() {
    const typed = name.trim();
    // Updated on each attempt: a name made only of spaces is trimmed to nothing and brings up the
    // error.
    setIsMissed(!typed);
    // The check of isSaving keeps a second confirmation from saving the filter twice.
    if (!typed || isSaving) return;
    const save = dispatch(saveReportFilter(filterNamed(typed), reportFilterId));
    wait(save);
    // After a failure onSaved is not called, so the dialog stays open with the typed name and
    // people can try again.
    save.then(() => onSaved(typed), logFailure);
  }
  return (
    <WorkDialog
      title={t(reportFilterId ? 'vyx.admin.ReportView.EditFilter' : 'vyx.admin.ReportView.NewReportFilter')}
      small
      hasChanges={name !== before}
      saving={saving}
      onClose={onClose}
      onConfirm={confirm}
    >
      <InputText
        id="Filtro"
        label={t('vyx.admin.ReportFilterList.Name')}
        placeholder={t('vyx.admin.ReportView.PlaceholderFilterName')}
        required
        value={name}
        onChange={({ target }) => setName(target.value)}
        meta={{ touched: isMissed && !name.trim(), error: t('vyx.admin.FormEngine.MessageAlertRequired') }}
      />
    </WorkDialog>
  );
}
