/*
 * Shows the permissions as a table with checkboxes and keeps it in step with the form's
 * 'permissions' field. The rows come from the permissions in the store and the ticks from the
 * form, both by way of shownPermissions. A click goes through tick, which works out the new form
 * value. The permission for reports also carries the ids of chosen reports as its children, which
 * are edited in a separate dialog.
 */
import { useMemo, useState } from 'react';
import { useController } from 'react-hook-form';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/dialogs/Help';
import { Table } from '~/shell/ui/table/Table';
import './AdminProfileFormPermissions.css';
import { cellProps } from '../kit/form/formCells';
import type { AdminPermission, AdminProfile } from './adminProfiles';
import { ModalReportList } from './ModalReportList';
import { ADMINISTRATORS, idsOf, PEOPLE, REPORTS, shownPermissions, tickedPermissions } from './permissions';

/**
 * The rows of the checklist of permissions. Only profiles with the permission for people can also get the one
 * to appoint administrators, which then appears below it.
 */
function useRows(permissions: AdminPermission[], hasReports: boolean, chooseReports: () => void) {
  const t = useTranslate();
  // The rows stay the same objects between renders as long as no dependency changes, which is why
  // chooseReports has to be a stable function.
  return useMemo(() => {
    const administrators = {
      name: t('vyx.admin.profileForm.AdministratorAccess'),
      description: t('vyx.admin.profileForm.AdministratorAccessDescription'),
      colapseParent: { id: PEOPLE },
      helpInRow: {
        colKey: 'name',
        help: <Help icon="info-circle">{t('vyx.admin.profileForm.UserPermissionHelper')}</Help>,
      },
    };
    const reports = {
      onAddBtn: {
        label: t('vyx.admin.profileForm.Select'),
        className: 'Button Button--sm text-bold bg-color-2 border-color-2 color-light',
        onClick: chooseReports,
      },
    };
    // Later spreads win, so the row for administrators shows its own translated name and help even
    // if the permission has a description. The button to select reports appears only once the
    // profile has that permission.
    return shownPermissions(permissions).map((permission) => ({
      ...permission,
      ...(permission.description && {
        helpInRow: { colKey: 'name', help: <Help>{permission.description}</Help> },
      }),
      ...(permission.permission_id === ADMINISTRATORS && administrators),
      ...(permission.permission_id === REPORTS && hasReports && reports),
    }));
  }, [permissions, hasReports, chooseReports, t]);
}

/** A checklist of a profile's permissions. */
export function AdminProfileFormPermissions() {
  const t = useTranslate();
  const { field } = useController<AdminProfile, 'permissions'>({ name: 'permissions' });
  const permissions = useAppSelector((state) => selectResults(state, 'adminPermissions'));
  const reports = useAppSelector((state) => selectResults(state, 'reportsLegacy'));
  const [isChoosing, setIsChoosing] = useState(false);
  // The initialiser runs once and returns the inner function, so chooseReports keeps its identity
  // for the life of the component. The outer arrow is needed because useState calls a function
  // that it is given.
  const [chooseReports] = useState(() => () => setIsChoosing(true));
  // This is undefined while the profile lacks the permission for reports, and then neither the
  // button nor the dialog is shown.
  const ofReports = field.value.find(({ permission_id }) => permission_id === REPORTS);
  const rows = useRows(permissions, ofReports !== undefined, chooseReports);

  // The table keeps its own ticks, so a new key resets them after a change from outside, such as by another
  // administrator.
  const ticked = idsOf(shownPermissions(field.value));
  const [table, setTable] = useState({ ticked: ticked.join(), turn: 0 });
  // Setting state while rendering makes React render again at once. If the table was last known to
  // show 'a,b' and the form now gives 'a', the turn goes from 0 to 1 and the table mounts anew
  // with one tick. The next pass finds equal strings, so this ends.
  if (table.ticked !== ticked.join()) setTable({ ticked: ticked.join(), turn: table.turn + 1 });

  function tick(ids: string[]) {
    const next = tickedPermissions(field.value, ids, { permissions, reports });
    // Noting the new ticks with an unchanged turn keeps the comparison above from seeing the
    // user's own click as an outside change, which would mount the table again after each click.
    setTable({ ...table, ticked: idsOf(shownPermissions(next)).join() });
    field.onChange(next);
  }
  return (
    <div {...cellProps(50)}>
      <div className="AdminProfileFormPermissions">
        <Table
          key={table.turn}
          data={rows}
          columns={{ name: { label: t('vyx.admin.profileForm.permission') } }}
          keyField="permission_id"
          nameField="name"
          hasCheckbox
          rowsChecked={rows
            .filter(({ permission_id }) => ticked.includes(permission_id))
            .map((row) => ({ ...row, key: row.permission_id }))}
          onSelectedChange={(selected) => tick(selected.map(({ permission_id }) => permission_id))}
        />
        {isChoosing && ofReports && (
          <ModalReportList
            reportList={reports}
            initialPermissions={ofReports.children ?? []}
            onSelectedChange={(children) =>
              field.onChange(field.value.map((one) => (one === ofReports ? { ...one, children } : one)))
            }
            onClose={() => setIsChoosing(false)}
          />
        )}
      </div>
    </div>
  );
}
