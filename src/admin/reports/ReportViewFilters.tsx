import { useState } from 'react';
import { addNotificationError, addNotificationWarning } from '~/core/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { ReportFilterName } from '~/data/reportFilters';
import { AnimatedMultiSelect } from '~/shell/ui/AnimatedMultiSelect';
import { Button } from '~/shell/ui/Button';
import { Checkbox } from '~/shell/ui/Checkbox';
import { InputText } from '~/shell/ui/InputText';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { Select } from '~/shell/ui/Select';
import { RecordSelect } from '../choices/RecordSelect';
import {
  changeFilter,
  FILTER_OPTIONS,
  type FilterState,
  hasDates,
  missingFilter,
  paramsOf,
  type ReportParams,
  shownFilters,
} from './filterValues';
import { ReportRange } from './ReportRange';
import './ReportViewFilters.css';

interface ReportViewFiltersProps {
  filtersAvailable: ReportFilterName[];
  /** names of the filters without which the report does not run */
  required: string[];
  /** the panel of reports that are opened from the catalogue */
  isNew: boolean;
  state: FilterState;
  onChange: (state: FilterState) => void;
  onRun: (params: ReportParams) => void;
}

const CHOICES = {
  competitionId: 'competitionId',
  trackId: 'trackId',
  roundId: 'roundId',
  activityType: 'activityTypeId',
} as const;

/** What a report is narrowed down by. */
export function ReportViewFilters(props: ReportViewFiltersProps) {
  const { filtersAvailable: available, required, isNew, state, onChange, onRun } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [missing, setMissing] = useState<ReportFilterName>();
  const panel = { available, isNew };
  const { values } = state;
  const nameOf = (name: string) => t(`vyx.admin.ReportViewFilters.Lbl${name}`);
  const tellMissing = (name: string) =>
    [
      t('vyx.admin.ReportViewFilters.LblMissingFilterOne').trim(),
      nameOf(name),
      t('vyx.admin.ReportViewFilters.LblMissingFilterTwo').trim(),
    ].join(' ');

  function run() {
    const params = paramsOf(panel, state);
    const name = missingFilter(panel, required, params);
    setMissing(name);
    if (name) dispatch(addNotificationError(tellMissing(name)));
    else onRun(params);
  }
  const change = (name: ReportFilterName, value: string | number | null) =>
    onChange(changeFilter(state, name, String(value ?? '')));

  function draw(name: ReportFilterName) {
    const field = {
      label: nameOf(name),
      required: required.includes(name) || name === 'entityTypeId',
      meta: { touched: name === missing && !values[name], error: tellMissing(name) },
    };
    switch (name) {
      case 'competitionId':
      case 'trackId':
      case 'roundId':
      case 'activityType':
        // A module is chosen within a track.
        if (name === 'roundId' && !values.trackId) return null;
        return (
          <RecordSelect
            key={name}
            {...field}
            id={name}
            of={CHOICES[name]}
            none={field.required ? 'vyx.admin.all.Select' : 'vyx.admin.ReportViewFilters.All'}
            within={{ competitionId: values.competitionId, trackId: values.trackId }}
            value={values[name] ?? 0}
            onChange={(value) => change(name, value)}
          />
        );
      case 'entityTypeId':
        return (
          <Select
            key={name}
            {...field}
            id={name}
            options={FILTER_OPTIONS[name].map(({ value, label }) => ({ value, label: t(label) }))}
            value={values[name] ?? 'null'}
            onChange={({ target }) => change(name, target.value)}
          />
        );
      case 'text':
        return (
          <InputText
            key={name}
            {...field}
            id={name}
            placeholder={t('vyx.admin.ReportViewFilters.Search')}
            value={values[name] ?? ''}
            onChange={({ target }) => change(name, target.value)}
          />
        );
      case 'origin':
      case 'profileUserTrackIds':
      case 'userStatus':
        if (name === 'userStatus' && !isNew) return drawBox(name, 'OnlyActive');
        return <ManyChoice key={name} {...{ name, value: values[name] ?? '', change }} title={field.label} />;
      default:
        return undefined;
    }
  }
  function drawBox(name: ReportFilterName, label: string = name) {
    return (
      <Checkbox
        key={name}
        id={name}
        label={t(`vyx.admin.ReportViewFilters.${label}`)}
        checked={values[name] === '1'}
        onChange={({ target }) => change(name, target.checked ? '1' : '')}
      />
    );
  }

  const BOXES: ReportFilterName[] = [
    'showUsersWhoHaveNeverAccessed',
    'userDidNotAccessActivity',
    'showOnlyPlayers',
  ];
  const shown = shownFilters(panel);
  return (
    <section className="ReportViewFilters" id="step_Filter" aria-label={t('vyx.admin.ReportViewFilters.Lbl')}>
      {required.length > 0 && <MessageAlert>{t('vyx.admin.SelectFilters')}</MessageAlert>}
      <div className="ReportViewFilters__fields">
        {shown.map(draw)}
        {hasDates(available) && <ReportRange state={state} onChange={onChange} onAll={warnOfAll} />}
      </div>
      <div className="ReportViewFilters__boxes">
        {BOXES.filter((name) => shown.includes(name)).map((name) => drawBox(name))}
      </div>
      <Button id="step_View" size="2" clickHandler={run}>
        {t('vyx.admin.ReportListReports.ToView')}
      </Button>
    </section>
  );

  function warnOfAll() {
    dispatch(addNotificationWarning(t('vyx.admin.ReportViewFilters.WholePeriodWarning')));
  }
}

interface ManyChoiceProps {
  name: 'origin' | 'profileUserTrackIds' | 'userStatus';
  title: string;
  /** with commas between them */
  value: string;
  change: (name: ReportFilterName, value: string) => void;
}

function ManyChoice({ name, title, value, change }: ManyChoiceProps) {
  const t = useTranslate();
  const options = FILTER_OPTIONS[name].map((option) => ({ ...option, label: t(option.label) }));
  return (
    <AnimatedMultiSelect
      id={name}
      title={title}
      options={options}
      value={options.filter((option) => value.split(',').includes(option.value))}
      // What counts while nothing is chosen.
      placeHolder={t(
        name === 'userStatus'
          ? 'vyx.admin.ReportViewFilters.ActiveStatus'
          : 'vyx.admin.ReportViewFilters.All',
      )}
      useBuiltInComponents
      changeHandler={(chosen) => change(name, chosen.map((option) => option.value).join())}
    />
  );
}
