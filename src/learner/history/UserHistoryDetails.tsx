/*
 * Draws one section of the history as a table whose columns come from the section itself. Numbers
 * are formatted before they reach the table, and the section of certificates gains columns with
 * buttons to view and share. `useCertificateActions` supplies both actions and the `viewer`
 * element, which is rendered beside the table.
 */
import { mapValues } from 'es-toolkit';
import { useState } from 'react';
import { appConfig } from '~/core/config';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { NamedPart, OfPart } from '~/shell/ui/display/PartName';
import { Table } from '~/shell/ui/table/Table';
import type { TableColumns } from '~/shell/ui/table/types';
import type { HistoryCertificate } from './historyRequests';
import type { HistorySection } from './historySections';
import { useCertificateActions } from './useCertificateActions';

/**
 * Rows shown at first. The button appears only from the fourth row on, as there is nothing to
 * expand before that.
 */
const FEW = 3;

interface UserHistoryDetailsProps {
  section: HistorySection;
  /** People can share certificates only from their own history. */
  isOwn: boolean;
}

/** A section's table, with its first rows and a button for the rest. */
export function UserHistoryDetails({ section, isOwn }: UserHistoryDetailsProps) {
  const { id, title, rows, columns } = section;
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  // Each section has its own state, so expanding one table leaves the others as they are.
  const [showAll, setShowAll] = useState(false);
  const { view, share, viewer } = useCertificateActions();

  // Other values, including null and dates as text, pass through untouched.
  const shown = (value: unknown) => (typeof value === 'number' ? formatNumber(value) : value);
  // The whole row is copied first and only the visible columns are overwritten. Fields without a
  // column, such as an id that an action needs, thus remain in the row unformatted.
  const data = (showAll ? rows : rows.slice(0, FEW)).map((row) => ({
    ...row,
    ...Object.fromEntries(
      Object.keys(columns).map((field) => [field, shown(row[field as keyof typeof row])]),
    ),
  }));
  // The keys are fields of the certificate, and the table reports them back as `column` on a
  // click. The share column exists only in one's own history and with the matching configuration;
  // it names `canPrintCertificate` as the field that can disable it.
  const actions: TableColumns<HistoryCertificate> = {
    certificateGuid: { iconType: 'eye', tooltipOn: t('vyx.admin.UserHistory.ToView') },
    ...(isOwn &&
      appConfig().linkedin && {
        canPrintCertificate: {
          iconType: 'share',
          tooltipOn: t('vyx.admin.LinkedinShareButton.Share'),
          tooltipOff: t('vyx.admin.LinkedinShareButton.Share'),
          disableDependence: 'canPrintCertificate',
        },
      }),
  };
  // A column counts as a date by its name: `attemptLastUpdateDate` ends in "date", whatever the
  // case, and is shown as a day. A new date field needs such a name to be formatted.
  const texts = mapValues(columns, (key, field) => ({
    label: t(key),
    date: /date$/i.test(field) ? ('day' as const) : undefined,
  }));

  return (
    <section className="UserHistory__Details" data-section={id}>
      <h2>{t(title)}</h2>
      <div className="UserHistory__DetailsResults">
        <Table<object>
          data={data}
          nameField={Object.keys(columns).find((field) => columns[field] === 'vyx.admin.UserHistory.Name')}
          columns={{ ...texts, ...(id === 'certificates' && actions) }}
          genericAction={(_, row, column) => {
            // Both buttons work with the certificate's guid, even though the share button sits in
            // another column.
            const { certificateGuid } = row as HistoryCertificate;
            if (column === 'certificateGuid') view(certificateGuid);
            else share(certificateGuid);
          }}
        />
        {rows.length > FEW && (
          <div className="UserHistory__DetailsResults__Button">
            <Button look="outlined" size="small" clickHandler={() => setShowAll(!showAll)}>
              {t(showAll ? 'vyx.admin.UserHistory.ShowLess' : 'vyx.admin.UserHistory.ShowAll')}
              <NamedPart name={t(title)}>
                <OfPart />
              </NamedPart>
            </Button>
          </div>
        )}
      </div>
      {viewer}
    </section>
  );
}
