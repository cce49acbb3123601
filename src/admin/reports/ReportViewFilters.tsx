/*
 * Draws the filters of a report from a state that the caller holds, and checks them when people
 * press the button. Edits go through changeFilter, or through ReportRange for the period, to
 * onChange. Only parameters that pass the checks in run reach onRun; otherwise a notification
 * tells what is wrong.
 */
import { partition } from 'es-toolkit';
import { useState } from 'react';
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { dateFault } from '~/core/time/dateFault';
import { useTranslate } from '~/core/translation/translate';
import type { ReportFilterName } from '~/data/reportFilters';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import {
  changeFilter,
  type FilterState,
  hasDates,
  isReversed,
  missingFilter,
  type Panel,
  paramsOf,
  type ReportParams,
  shownFilters,
} from './filterValues';
import { BOXES, ReportFilterField } from './ReportFilterField';
import { ReportRange } from './ReportRange';
import './ReportViewFilters.css';

interface ReportViewFiltersProps {
  panel: Panel;
  /** names of the filters that the catalogue marks as mandatory */
  mandatory: string[];
  /** names of the filters without which the report does not run */
  required: string[];
  state: FilterState;
  onChange: (state: FilterState) => void;
  onRun: (params: ReportParams) => void;
}

export function ReportViewFilters(props: ReportViewFiltersProps) {
  const { panel, mandatory, required, state, onChange, onRun } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // The filter that the last press of the button found missing, or undefined if there was none.
  const [missing, setMissing] = useState<ReportFilterName>();
  // The translated pieces are trimmed before they are joined, so that exactly one space stands
  // between them.
  const tellMissing = (name: string) =>
    [
      t('vyx.admin.ReportViewFilters.LblMissingFilterOne').trim(),
      t(`vyx.admin.ReportViewFilters.Lbl${name}`),
      t('vyx.admin.ReportViewFilters.LblMissingFilterTwo').trim(),
    ].join(' ');

  // One press shows at most one error: a wrong date comes before a missing filter, and that before
  // reversed dates. isReversed thus compares only dates in which dateFault found nothing wrong.
  function run() {
    const params = paramsOf(panel, state);
    const name = missingFilter(panel, required, state);
    const wrongDate = dateFault(params.startDate) ?? dateFault(params.endDate);
    // Set before the branches, so the field is marked even if the message is about a wrong date,
    // and an old mark goes once nothing is missing.
    setMissing(name);
    if (wrongDate) dispatch(addNotificationError(t(wrongDate)));
    else if (name) dispatch(addNotificationError(tellMissing(name)));
    else if (isReversed(params))
      dispatch(addNotificationError(t('vyx.admin.AnalyticsRangeModal.MessageAlertErrorEndDateAndStartDate')));
    else onRun(params);
  }
  // The error needs the missing name and a value that is still empty, so it disappears as soon as
  // people enter something, without another press. 'entityTypeId' is marked as required even if
  // neither list names it.
  const draw = (name: ReportFilterName) => (
    <ReportFilterField
      key={name}
      {...{ name }}
      isNew={panel.isNew}
      values={state.values}
      onChange={(value) => onChange(changeFilter(state, name, value))}
      required={[...mandatory, ...required, 'entityTypeId'].includes(name)}
      isMandatory={mandatory.includes(name)}
      meta={{ touched: name === missing && !state.values[name], error: tellMissing(name) }}
    />
  );
  // 'userStatus' joins the boxes only in the panel that is not new.
  const isBox = (name: ReportFilterName) => BOXES.includes(name) || (name === 'userStatus' && !panel.isNew);
  // partition puts the matches first and keeps the order within both groups.
  const [boxes, fields] = partition(shownFilters(panel), isBox);
  return (
    <section className="ReportViewFilters" id="step_Filter" aria-label={t('vyx.admin.ReportViewFilters.Lbl')}>
      {mandatory.length > 0 && <MessageAlert>{t('vyx.admin.SelectFilters')}</MessageAlert>}
      <div className="ReportViewFilters__fields">
        {fields.map(draw)}
        {hasDates(panel.available) && <ReportRange state={state} onChange={onChange} />}
      </div>
      <div className="ReportViewFilters__boxes">{boxes.map(draw)}</div>
      <Button id="step_View" size="small" clickHandler={run}>
        {t('vyx.admin.ReportListReports.ToView')}
      </Button>
    </section>
  );
}
