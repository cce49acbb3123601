/*
 * Lets an administrator pick one dimension or company field and then choose its records or values.
 * The pick decides which of the two choice components is shown, and both report back into
 * `chosen`, a filter that holds at most one criterion. Nothing reaches the caller until the dialog
 * is confirmed and the choice is complete. The body waits for the company's fields, because they
 * are listed in the same select as the dimensions.
 */
import { isEqual } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Select } from '~/shell/ui/inputs/Select';
import { WorkDialog } from '../kit/host/WorkDialog';
import { LoadFailed } from '../kit/LoadFailed';
import './AnalyticsFilterModal.css';
import type { DimensionFilter, FieldSelection } from './criteria';
import { DimensionChoice } from './DimensionChoice';
import { type DimensionName, dimensionOfKey, dimensions } from './dimensions';
import { FieldChoice } from './FieldChoice';
import { type FieldDimension, type FieldRow, fieldsOffered, isComplete } from './fieldDimensions';
import type { FilterOffer } from './filterOffer';

interface AnalyticsFilterModalProps {
  /** key of the criterion to change; empty to add one */
  edited: string;
  /**
   * The whole current filter. It supplies the starting value of the edited criterion, and
   * `DimensionChoice` checks it for criteria that a dimension depends on. The dialog itself never
   * changes it.
   */
  filter: DimensionFilter;
  offer: FilterOffer;
  size?: 'small' | 'medium';
  /** called with the new choice, which may be empty */
  onConfirm: (chosen: DimensionFilter) => void;
  onClose: () => void;
}

/**
 * Stands for "no fields were asked for". As an array it is truthy, so the dialog shows its body at
 * once instead of a spinner.
 */
const NONE: FieldDimension[] = [];

/** Loads the company's own fields, which can be part of the filter. */
function useFields(isAsked = false) {
  const { customerId } = useAppSelector(selectIdentity);
  const params = { skip: 0, take: MAX_TAKE };
  const { data, error, loadAgain } = useRequest(
    isAsked
      ? query<{ results?: FieldRow[] }>({ url: `/${customerId}/attributes`, params }, { silent: true })
      : undefined,
  );
  // Stays undefined while the fields are asked for but not there, which includes a failed request.
  // The dialog tells these two cases apart by `error`: a spinner without it, a retry with it.
  const fields = useMemo(
    () => (data ? fieldsOffered(data.results ?? []) : isAsked ? undefined : NONE),
    [data, isAsked],
  );
  return { fields, error, loadAgain };
}

/** A dialog that adds a criterion to a filter for people, or changes one. */
export function AnalyticsFilterModal(props: AnalyticsFilterModalProps) {
  const { edited, filter, offer, size, onConfirm, onClose } = props;
  const t = useTranslate();
  const { fields, error, loadAgain } = useFields(offer.isDetailed);
  // A criterion's key can name a relation within a dimension, such as `competition_finished`,
  // while the select lists dimensions, so the key is mapped first. A key without a dimension, such
  // as the name of a company field, is used as it is.
  const [dimension, setDimension] = useState<string>(dimensionOfKey(edited) ?? edited);
  // Takes only the edited criterion, so `edited` must be a key of `filter`. The object is built
  // again on each render, but the state uses just the first one and `hasChanges` compares by
  // content.
  const start: DimensionFilter = edited ? { [edited]: filter[edited]! } : {};
  const [chosen, setChosen] = useState(start);
  const [isTried, setIsTried] = useState(false);
  // At most the matching lookup yields something to show: `name` for a dimension that this offer
  // contains, `field` for a loaded company field. Before a dimension is picked, only the select
  // appears.
  const name = dimension in offer.dimensions ? (dimension as DimensionName) : undefined;
  const field = fields?.find((one) => one.name === dimension);

  function confirm() {
    // `every` is true for an empty object, so confirming without a choice passes `{}` on. An
    // incomplete choice keeps the dialog open and makes `FieldChoice` mark the missing values.
    if (Object.values(chosen).every(isComplete)) onConfirm(chosen);
    else setIsTried(true);
  }
  // Company fields come first, then the offered dimensions, except those that the offer marks as
  // fixed.
  const options = [
    ...(fields ?? []).map((one) => ({ value: one.name, label: one.label })),
    ...(Object.keys(dimensions) as DimensionName[])
      .filter((one) => one in offer.dimensions && !offer.dimensions[one]?.isFixed)
      .map((one) => ({ value: one, label: t(dimensions[one].label) })),
  ];
  return (
    <WorkDialog
      title={t(
        edited ? 'vyx.admin.AnalyticsFilterModal.EditFilter' : 'vyx.admin.AnalyticsFilterModal.AddFilter',
      )}
      small={size === 'small'}
      medium={size === 'medium'}
      fixedHeight
      customClass="AnalyticsFilterModal"
      hasChanges={!isEqual(chosen, start)}
      onClose={onClose}
      onConfirm={confirm}
    >
      {!fields && !error && <Spinner />}
      {error && <LoadFailed error={error} onRetry={loadAgain} />}
      {fields && (
        <div className="AnalyticsFilterModal__body">
          <Select
            id="dimension"
            size="medium"
            label={t('vyx.admin.AnalyticsFilterModal.LblDimension')}
            InitialLabel={t('vyx.admin.AnalyticsFilterModal.LblSelect')}
            options={options}
            value={dimension}
            disabled={Boolean(edited)}
            onChange={({ target }) => {
              setDimension(target.value);
              // Ids and values of the former dimension mean nothing in the new one, so they are
              // dropped. The `key` on the choice components also resets their inner state.
              setChosen({});
              // Otherwise a newly picked field would show errors before anyone tried to confirm
              // it.
              setIsTried(false);
            }}
          />
          {name && (
            <DimensionChoice
              key={name}
              {...{ name, offer, filter, chosen }}
              isEdited={Boolean(edited)}
              onChange={setChosen}
            />
          )}
          {field && (
            <FieldChoice
              key={field.name}
              field={field}
              selection={chosen[field.name] as FieldSelection | undefined}
              isEdited={Boolean(edited)}
              isTried={isTried}
              onChange={(values) => setChosen({ [field.name]: { label: field.label, values } })}
            />
          )}
        </div>
      )}
    </WorkDialog>
  );
}
