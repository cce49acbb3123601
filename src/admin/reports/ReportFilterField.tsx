/*
 * Picks the input for one report filter by the filter's name and gives every kind of input the
 * same contract: a string comes in from `values`, and a string goes out through `onChange`.
 * Records travel as their id, checkboxes as '1' or an empty string, and multiple choices as a list
 * joined by commas. The parent holds the state, so nothing is kept here. A name without a field
 * renders nothing.
 */
import { useTranslate } from '~/core/translation/translate';
import type { ReportFilterName } from '~/data/reportFilters';
import { AnimatedMultiSelect } from '~/shell/ui/inputs/AnimatedMultiSelect';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Select } from '~/shell/ui/inputs/Select';
import type { FieldMeta } from '~/shell/ui/inputs/ValidationError';
import { RecordSelect } from '../kit/choices/RecordSelect';
import { FILTER_OPTIONS, type FilterState } from './filterValues';

interface ReportFilterFieldProps {
  name: ReportFilterName;
  /**
   * The values of all filters, not just this one, because the choice of records depends on the
   * chosen competition and track.
   */
  values: FilterState['values'];
  onChange: (value: string) => void;
  /**
   * Passed on to the input, and makes an empty record field say "Select" instead of "All". It is
   * separate from `isMandatory`, which only decides whether a prompt from `PROMPTS` is used.
   */
  required: boolean;
  /** whether the catalogue marks the filter as mandatory */
  isMandatory: boolean;
  meta: FieldMeta;
  /** true in the new one of the two filter panels, which reports opened from the catalogue use */
  isNew: boolean;
}

/** Filters with a checkbox. */
export const BOXES: ReportFilterName[] = [
  'showUsersWhoHaveNeverAccessed',
  'userDidNotAccessActivity',
  'showOnlyPlayers',
];

/**
 * Maps filter names to the kinds of record that `RecordSelect` offers. Only `activityType` goes by
 * another name there.
 */
const RECORDS = {
  competitionId: 'competitionId',
  trackId: 'trackId',
  roundId: 'roundId',
  activityType: 'activityTypeId',
} as const;

/** Placeholders of mandatory filters. */
const PROMPTS: Partial<Record<ReportFilterName, string>> = {
  competitionId: 'vyx.admin.ReportViewFilters.ChooseCompetition',
  trackId: 'vyx.admin.ReportViewFilters.ChooseTrack',
  entityTypeId: 'vyx.admin.ReportViewFilters.ChooseEntityType',
};

/** The field for one filter. `ReportRange` has the fields for dates. */
export function ReportFilterField(props: ReportFilterFieldProps) {
  const { name, values, onChange, required, isMandatory, meta, isNew } = props;
  const t = useTranslate();
  const value = values[name] ?? '';
  // Stays undefined for a mandatory filter that has no entry in `PROMPTS`, such as `roundId`,
  // which then falls back to the general labels.
  const prompt = isMandatory ? PROMPTS[name] : undefined;
  const field = { id: name, label: t(`vyx.admin.ReportViewFilters.Lbl${name}`), required, meta };
  switch (name) {
    case 'competitionId':
    case 'trackId':
    case 'roundId':
    case 'activityType':
      // Modules can only be chosen within a track.
      if (name === 'roundId' && !values.trackId) return null;
      // No choice goes in as 0 and comes back as an empty string, while a chosen id 7 comes back
      // as '7'. The label for no choice is the prompt if there is one, then "Select" for a
      // required field, then "All".
      return (
        <RecordSelect
          {...field}
          of={RECORDS[name]}
          none={prompt ?? (required ? 'vyx.admin.all.Select' : 'vyx.admin.ReportViewFilters.All')}
          within={{ competitionId: values.competitionId, trackId: values.trackId }}
          value={value || 0}
          onChange={(chosen) => onChange(String(chosen ?? ''))}
        />
      );
    case 'entityTypeId':
      // Here the string 'null' stands for no choice: an empty value selects that option, and
      // picking it reports 'null', not an empty string. A prompt replaces the label of that option
      // alone.
      return (
        <Select
          {...field}
          options={FILTER_OPTIONS[name].map((option) => ({
            ...option,
            label: t((option.value === 'null' && prompt) || option.label),
          }))}
          value={value || 'null'}
          onChange={({ target }) => onChange(target.value)}
        />
      );
    case 'text':
      return (
        <InputText
          {...field}
          placeholder={t('vyx.admin.ReportViewFilters.Search')}
          value={value}
          onChange={({ target }) => onChange(target.value)}
        />
      );
    // The same filter has two forms. The old panel has a single box that stores '1' for active
    // users only, and the new panel stores a list of statuses.
    case 'userStatus':
      if (!isNew) return <FilterBox {...{ name, value, onChange }} label="OnlyActive" />;
      return <ManyChoice {...{ name, value, onChange }} none="ActiveStatus" />;
    case 'origin':
    case 'profileUserTrackIds':
      return <ManyChoice {...{ name, value, onChange }} none="All" />;
    // Dates end up here too and give null, since they have fields elsewhere.
    default:
      return BOXES.includes(name) ? <FilterBox {...{ name, value, onChange }} label={name} /> : null;
  }
}

interface ValueProps {
  name: ReportFilterName;
  value: string;
  onChange: (value: string) => void;
}

/**
 * Only the exact value '1' counts as ticked. Clearing the box reports an empty string, the same as
 * a filter that was never set.
 */
function FilterBox({ name, value, onChange, label }: ValueProps & { label: string }) {
  const t = useTranslate();
  return (
    <Checkbox
      id={name}
      label={t(`vyx.admin.ReportViewFilters.${label}`)}
      checked={value === '1'}
      onChange={({ target }) => onChange(target.checked ? '1' : '')}
    />
  );
}

interface ManyChoiceProps extends ValueProps {
  name: 'origin' | 'profileUserTrackIds' | 'userStatus';
  /** label while nothing is chosen */
  none: 'ActiveStatus' | 'All';
}

/**
 * The stored value 'a,c' selects the options a and c, and choosing b as well reports all three
 * values joined by commas. An option's value must therefore not contain a comma, or it would be
 * split and no longer match.
 */
function ManyChoice({ name, value, onChange, none }: ManyChoiceProps) {
  const t = useTranslate();
  const options = FILTER_OPTIONS[name].map((option) => ({ ...option, label: t(option.label) }));
  return (
    <AnimatedMultiSelect
      id={name}
      title={t(`vyx.admin.ReportViewFilters.Lbl${name}`)}
      placeHolder={t(`vyx.admin.ReportViewFilters.${none}`)}
      options={options}
      value={options.filter((option) => value.split(',').includes(option.value))}
      useBuiltInComponents
      changeHandler={(chosen) => onChange(chosen.map((option) => option.value).join())}
    />
  );
}
