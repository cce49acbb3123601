import { type ComponentType, useMemo } from 'react';
import { isRefused } from '~/core/http/apiError';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Select, type SelectOption, type SelectProps } from '~/shell/ui/inputs/Select';
import { ValidationError } from '~/shell/ui/inputs/ValidationError';
import { textOf } from '../texts';
import { type Choice, type ChoiceName, choices, type Within } from './choices';

interface RecordSelectProps extends Omit<SelectProps, 'options' | 'onChange' | 'changeHandler'> {
  /** type of the records to offer, as a key of `choices`, such as "trackId" */
  of: ChoiceName;
  /**
   * translation key of the label of the empty entry; needed only if that entry means "all" instead of "none"
   */
  none?: string;
  /** records that the choice depends on; while they are not chosen, the select is hidden */
  within?: Within;
  /** shown in place of the select while there are no entries; `loadAgain` loads them again */
  whenEmpty?: ComponentType<{ loadAgain: () => void }>;
  /** receives null when the empty entry is chosen */
  onChange?: (value: SelectOption['value'] | null) => void;
}

interface Data {
  results?: never[];
}

/** The entries of a select, undefined while they load. */
function useOptions({ none, options, request, read, isSorted }: Choice, within: Within) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const requested = request?.(within);
  const { data, status, error, loadAgain } = useRequest(
    requested && query<Data>({ ...requested, url: `/${customerId}/${requested.url}` }, { silent: true }),
  );

  const entries = useMemo(() => {
    if (status === 'loading') return undefined;
    const found = read?.(data?.results ?? []) ?? options?.(customerId) ?? [];
    const named = found.map((option) => ({ ...option, label: textOf(t, option.label) }));
    if (isSorted) named.sort((one, other) => one.label.localeCompare(other.label));
    return none ? [{ value: 0, label: t(none) }, ...named] : named;
  }, [t, customerId, data, status, none, options, read, isSorted]);
  return { options: entries, error, loadAgain };
}

/** The entries of a select without the empty one, for controls in which people choose several. */
export function useChoiceOptions(of: ChoiceName, within: Within = {}) {
  const { options, ...requested } = useOptions(choices[of], within);
  return { ...requested, options: useMemo(() => options?.filter(({ value }) => value !== 0), [options]) };
}

/** A select for one of the company's records, or for one of their types. */
export function RecordSelect(props: RecordSelectProps) {
  const { of, none, within = {}, whenEmpty: Empty, onChange, ...select } = props;
  const t = useTranslate();
  const choice = none ? { ...choices[of], none } : choices[of];
  const { options, error, loadAgain } = useOptions(choice, within);
  const name = choice.name ?? choice.none;
  const isRefusal = isRefused(error);
  if (choice.request && !choice.request(within)) return null;
  if (Empty && !error && options?.every(({ value }) => value === 0)) {
    return (
      <div className={select.customClass} style={select.style}>
        <Empty loadAgain={loadAgain} />
        <ValidationError meta={select.meta} />
      </div>
    );
  }
  return (
    <Select
      id={choice.id}
      ariaLabel={!select.label && name ? t(name) : undefined}
      {...select}
      options={
        isRefusal
          ? [{ value: 0, label: t('vyx.ui.notallowed') }]
          : (options ?? [{ value: 0, label: t('vyx.admin.all.Loading') }])
      }
      disabled={select.disabled || !options || isRefusal}
      onChange={({ target }) =>
        onChange?.(options?.find(({ value }) => String(value) === target.value)?.value || null)
      }
    >
      {error && !isRefusal && (
        <Button look="plain" size="small" icon="sync-alt" clickHandler={loadAgain}>
          {t('vyx.all.tryagain')}
        </Button>
      )}
    </Select>
  );
}
