/*
 * Edits a person's exemptions in a table and hands the changed ones to the parent. The rows become
 * a record by module id, kept twice: as it was at first and as it is now. Ticks and dates both
 * pass through one function that replaces the current record and tells the parent whether it
 * differs from the first. Wrong dates are reported after the first attempt to save, and they block
 * saving until they are corrected.
 */
import { isEqual } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { dateFault } from '~/core/time/dateFault';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputDateTime } from '~/shell/ui/inputs/InputDateTime';
import { Table } from '~/shell/ui/table/Table';
import { type ExemptionRow, type Exemptions, exemptionOf, faultOf } from './exemptions';

interface ExemptionListItemsV2Props {
  /** login of the person */
  login: string;
  exemptions: ExemptionRow[];
  /** called with whether there are unsaved changes */
  onChange: (hasChanges: boolean) => void;
  /** called with the changed exemptions */
  onSubmit: (changed: Exemptions) => void;
}

/**
 * The row comes from the table; the other values are those that the period function puts into the
 * column.
 */
interface PeriodInputProps {
  data: ExemptionRow;
  side: 'start' | 'end';
  caption: string;
  edited: Exemptions;
  fault: (row: ExemptionRow) => string | undefined;
  onEnter: (id: number, side: 'start' | 'end', date: string) => void;
}

/**
 * Stands outside the table component so that it remains the same component between renders. If it
 * were defined inside, React would mount a new field after each change, and the field would lose
 * its focus. When a fault is reported and both dates are filled in, the end alone is marked; when
 * just the start is missing, the start alone is.
 */
function PeriodInput({ data, side, caption, edited, fault, onEnter }: PeriodInputProps) {
  const { RodadaID: id } = data;
  const { isExempt, start, end } = edited[id]!;
  const value = side === 'start' ? start : end;
  // Give no error for an invalid date here, because the date field shows one itself.
  const error = dateFault(start) || dateFault(end) ? undefined : fault(data);
  return (
    <InputDateTime
      id={`${side}-${id}`}
      label={caption}
      ariaLabel={caption}
      showTimeSelect
      value={value}
      disabled={!isExempt}
      // Mark the missing date, or the end if it lies before the start.
      meta={{ touched: true, error: error && (!value || (start && side === 'end')) ? error : undefined }}
      onChange={(date) => onEnter(id, side, date)}
    />
  );
}

/**
 * Edits which modules of an environment a person is exempt from, and during which period they can still do
 * them.
 */
export function ExemptionListItemsV2(props: ExemptionListItemsV2Props) {
  const { login, exemptions, onChange, onSubmit } = props;
  const t = useTranslate();
  // Taken at the first render and not replaced by later props, because changes are measured
  // against it. Another person or environment therefore needs a new instance, which the parent
  // gets by setting a key.
  const [stored] = useState<Exemptions>(() =>
    Object.fromEntries(exemptions.map((row) => [row.RodadaID, exemptionOf(row)])),
  );
  // Starts as the very same object as the stored record. Edits must build new objects, since
  // changing an entry in place would alter both and hide the change.
  const [edited, setEdited] = useState(stored);
  const [isTried, setIsTried] = useState(false);
  // Holds the ticks as they were loaded, in an array that stays the same until the rows change.
  // What the user ticks afterwards is kept in the edited record.
  const ticked = useMemo(
    () => exemptions.filter((row) => row.Dispensado).map((row) => ({ ...row, key: row.RodadaID })),
    [exemptions],
  );
  // Covers all rows, including untouched ones, so a fault that was already there when the data was
  // loaded also blocks saving.
  const faulty = exemptions.filter((row) => faultOf(edited[row.RodadaID]!));
  if (!exemptions.length)
    return (
      <div className="ExemptionListItemsV2__NotFound">
        <FriendlyWarningMessage
          title={t('vyx.admin.ExemptionListItemsV2.NotFound')}
          description={t('vyx.admin.ExemptionListItemsV2.NotFoundHelp')}
        />
      </div>
    );

  // Compares by content and not by identity, so an exemption that was changed and then set back
  // counts as unchanged and is not sent.
  const changed = (now: Exemptions): Exemptions =>
    Object.fromEntries(
      Object.entries(now).filter(([id, exemption]) => !isEqual(exemption, stored[Number(id)])),
    );
  // Works with the record passed in, because the edited state still has its old value until the
  // next render.
  function change(next: Exemptions) {
    setEdited(next);
    onChange(Object.keys(changed(next)).length > 0);
  }
  const period = (side: 'start' | 'end', title: string) => ({
    label: t(title),
    caption: t(title),
    component: PeriodInput,
    side,
    edited,
    // Gives no fault before the first attempt to save, so people are not warned about dates they
    // have yet to enter.
    fault: (row: ExemptionRow) => {
      const fault = isTried && faultOf(edited[row.RodadaID]!);
      return fault ? t(fault) : undefined;
    },
    // Replaces one date of one module and keeps its other date and its tick.
    onEnter: (id: number, on: 'start' | 'end', date: string) =>
      change({ ...edited, [id]: { ...edited[id]!, [on]: date } }),
  });
  return (
    <div className="ExemptionListItemsV2">
      <h2>{fillPlaceholders(t('vyx.admin.ExemptionListItemsV2.Title'), { login })}</h2>
      <MessageAlert type="info">{t('vyx.admin.ExemptionList.exemptionDateWarning')}</MessageAlert>
      <Table<ExemptionRow>
        data={exemptions}
        keyField="RodadaID"
        nameField="Nome"
        rowsChecked={ticked}
        onSelectedChange={(rows) => {
          // The rows are taken as the full selection: a module missing from them loses its
          // exemption. Its dates are kept, so ticking it again brings them back.
          const ids = new Set(rows.map(({ RodadaID }) => RodadaID));
          change(
            Object.fromEntries(
              exemptions.map(({ RodadaID: id }) => [id, { ...edited[id]!, isExempt: ids.has(id) }]),
            ),
          );
        }}
        columns={{
          Dispensado: { label: t('vyx.admin.ExemptionListItemsV2.exempt') },
          RodadaID: { label: 'ID' },
          Trilha: { label: t('vyx.admin.settings.group.track') },
          Nome: { label: t('vyx.admin.ExemptionListItemsV2.name') },
          DataInicio: { label: t('vyx.admin.ExemptionListItemsV2.startDateModule'), date: 'time' },
          DataTermino: { label: t('vyx.admin.ExemptionListItemsV2.endDateModule'), date: 'time' },
          DataInicioParaRealizacao: period('start', 'vyx.admin.ExemptionListItemsV2.startDateExemption'),
          DataTerminoParaRealizacao: period('end', 'vyx.admin.ExemptionListItemsV2.endDateExemption'),
        }}
      />
      <p>{fillPlaceholders(t('vyx.admin.ExemptionListItemsV2.count'), { count: exemptions.length })}</p>
      {isTried && faulty.length > 0 && (
        <MessageAlert type="warning">
          {t('vyx.admin.ExemptionListItemsV2.WrongDates')} {faulty.map(({ Nome }) => Nome).join(', ')}
        </MessageAlert>
      )}
      <Button
        size="small"
        clickHandler={() => {
          // The new state shows its messages at the next render, but the faults are already known
          // here, so the first press can decide whether to submit.
          setIsTried(true);
          if (!faulty.length) onSubmit(changed(edited));
        }}
      >
        {t('vyx.admin.ExemptionListItemsV2.Save')}
      </Button>
    </div>
  );
}
