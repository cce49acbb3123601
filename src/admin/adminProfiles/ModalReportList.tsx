/*
 * Shows a dialog with a checkbox for each custom report, grouped under category headings. The
 * ticks start from the ids that the caller passes in and then live in local state. Confirm hands
 * them back as a whole list, while closing the dialog in another way discards them.
 */
import { groupBy, xor } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { BETA, CUSTOM_CATEGORY, isCustomReport } from '~/data/customReports';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { WorkDialog } from '../kit/host/WorkDialog';
import './ModalReportList.css';
import type { Report } from '../reports/catalogue';

/** Groups reports by category, with the company's custom reports last. */
function byCategory(reports: Report[], uncategorised: string): [category: string, reports: Report[]][] {
  // As a number this is the first sort key: the custom category gives 1 and the others 0. A
  // difference of 0 is falsy, so equal keys fall through to the alphabetical comparison.
  // Categories 'B', CUSTOM_CATEGORY and 'A' therefore end up as 'A', 'B', CUSTOM_CATEGORY.
  const isLast = (category: string) => Number(category === CUSTOM_CATEGORY);
  return Object.entries(groupBy(reports, ({ category }) => category || uncategorised)).sort(
    ([one], [other]) => isLast(one) - isLast(other) || one.localeCompare(other),
  );
}

interface ModalReportListProps {
  /**
   * This may include reports of other kinds, since the dialog picks out the custom ones itself.
   */
  reportList: Report[];
  /** ids of the reports that are ticked when the dialog opens */
  initialPermissions: string[];
  /** called with the ticked reports on Confirm */
  onSelectedChange: (ids: string[]) => void;
  onClose: () => void;
}

/** Lets people choose which custom reports a profile may open; all other reports come with the permission. */
export function ModalReportList(props: ModalReportListProps) {
  const { reportList, initialPermissions, onSelectedChange, onClose } = props;
  const t = useTranslate();
  const offered = useMemo(() => reportList.filter(isCustomReport), [reportList]);
  // Only offered reports count as ticked: with a, b and c on offer and b and x passed in, the
  // start is b. It is held in state so that later renders still compare with the ticks at opening.
  const [start] = useState(() =>
    offered.map(({ guidReport }) => guidReport).filter((id) => initialPermissions.includes(id)),
  );
  // A click toggles an id through xor: from a and b, clicking b leaves a, and clicking c adds it.
  // The check for changes uses xor as well, so ticking a report and clearing it again counts as no
  // change.
  const [chosen, setChosen] = useState(start);

  // Nothing is sent to the service here; the permissions checklist writes the ids into the form.
  function confirm() {
    onSelectedChange(chosen);
    onClose();
  }
  // The button above the list clears everything as soon as one report is ticked, and ticks all of
  // them only when none is.
  return (
    <WorkDialog
      title={t('vyx.admin.profileForm.ManageReports')}
      medium
      hasChanges={xor(start, chosen).length > 0}
      onClose={onClose}
      onConfirm={confirm}
    >
      <div className="ModalReportList">
        {offered.length === 0 && <FriendlyWarningMessage title={t('vyx.ui.autocompletenonefound')} />}
        {offered.length > 0 && (
          <Button
            customClass="ModalReportList__UnmarkAll"
            size="small"
            look="outlined"
            clickHandler={() => setChosen(chosen.length ? [] : offered.map(({ guidReport }) => guidReport))}
          >
            {t(chosen.length ? 'vyx.admin.profileForm.UnmarkAll' : 'vyx.admin.profileForm.MarkAll')}
          </Button>
        )}
        {byCategory(offered, t('vyx.admin.ReportListReports.CustomReport')).map(([category, reports]) => (
          <section key={category} className="ModalReportList__Container">
            <h2 className="ModalReportList__Category">{category}</h2>
            {reports.map(({ guidReport, description }) => (
              <div key={guidReport} className="ModalReportList__Item">
                <Checkbox
                  id={guidReport}
                  customClass="ModalReportList__ItemName"
                  label={description.replace(`${BETA} `, '')}
                  checked={chosen.includes(guidReport)}
                  onChange={() => setChosen(xor(chosen, [guidReport]))}
                />
              </div>
            ))}
          </section>
        ))}
      </div>
    </WorkDialog>
  );
}
