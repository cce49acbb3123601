/*
 * Renders two selects, a search box and a reset button for a filter that the parent owns. Each
 * change hands onChange a complete new filter, copied from the current one with the changed part
 * replaced. The inputs show it only when the parent passes it back. Choosing a school also resets
 * the formation, since the formations on offer depend on the school and the old one may not be
 * among them.
 */
import { useTranslate } from '~/core/translation/translate';
import type { ProviderCourse } from '~/player/players/course/courseProvider';
import { Button } from '~/shell/ui/buttons/Button';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Select } from '~/shell/ui/inputs/Select';
import { type CourseFilter, formationsOf, schoolsOf, WHOLE_CATALOGUE } from './filterCourses';

interface FilterAluraProps {
  /**
   * The whole catalogue, not the search result, so the options don't shrink while people type.
   */
  courses: ProviderCourse[];
  filter: CourseFilter;
  onChange: (filter: CourseFilter) => void;
}

/**
 * Each name is both value and label, so a select hands back the very name that the filter stores.
 */
const optionsOf = (all: string, names: string[]) => [
  { value: '', label: all },
  ...names.map((name) => ({ value: name, label: name })),
];

/** The filters and the search above the provider's catalogue. */
export function FilterAlura({ courses, filter, onChange }: FilterAluraProps) {
  const t = useTranslate();
  const { school, formation, search } = filter;
  return (
    <search className="FilterAlura">
      <Select
        id="FilterAlura__school"
        label={t('vyx.admin.FilterAlura.School')}
        options={optionsOf(t('vyx.admin.FilterAlura.AllSchools'), schoolsOf(courses))}
        value={school}
        onChange={({ target }) => onChange({ ...filter, school: target.value, formation: '' })}
      />
      <Select
        id="FilterAlura__formation"
        label={t('vyx.admin.FilterAlura.Formation')}
        options={optionsOf(t('vyx.admin.FilterAlura.AllFormations'), formationsOf(courses, school))}
        value={formation}
        onChange={({ target }) => onChange({ ...filter, formation: target.value })}
      />
      <InputText
        id="FilterAlura__search"
        type="search"
        label={t('vyx.admin.FilterAlura.Name')}
        placeholder={t('vyx.admin.FilterAlura.placeholder')}
        value={search}
        onChange={({ target }) => onChange({ ...filter, search: target.value })}
      />
      <Button look="plain" size="small" clickHandler={() => onChange(WHOLE_CATALOGUE)}>
        {t('vyx.admin.FilterAlura.CleanButtom')}
      </Button>
    </search>
  );
}
