/*
 * Shows the company's own fields by category and lets administrators delete the ticked ones or
 * open the editor for a new category. The list filter `status` decides both what is requested and
 * what is shown. The screen holds the ticks and passes them to the table, and `deletionsOf` turns
 * them into the records for the request. A deletion runs only from the question's callback, and
 * the list is loaded again afterwards.
 */
import { useMemo, useState } from 'react';
import { logFailure } from '~/core/log';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectTextLanguage, useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { LoadFailed } from '../kit/LoadFailed';
import { askAbout } from '../kit/list/askAbout';
import { useListFilters } from '../kit/list/useListFilters';
import { useScreenLoad } from '../kit/useScreenLoads';
import { isScreenOffered } from '../rights';
import { deleteFields, type FieldCategory, loadFieldCategories } from './additionalFields';
import { FieldTable } from './FieldTable';
import { deletionsOf, firstName, type Ticked } from './ticks';

/** The active categories, or all of them, each with its fields in order. */
function useCategories(showsInactive: boolean) {
  const { customerId } = useAppSelector(selectIdentity);
  // The request depends on the filter, so switching the filter asks for a different list.
  const loading = useScreenLoad(
    'attributesGroups',
    loadFieldCategories(customerId, showsInactive ? 'all' : 'active'),
  );
  const categories = useAppSelector((state) => selectResults(state, 'attributesGroups'));
  // The filter is applied again to what the store holds, because the editors load the same
  // `attributesGroups` entity with inactive records. Without this step, those could appear here
  // while inactive ones are hidden. Categories are copied with a shorter `items`, so the objects
  // in the store stay unchanged.
  const shown = useMemo(() => {
    const isShown = ({ status }: { status: boolean }) => showsInactive || status;
    return categories.filter(isShown).map(
      (category): FieldCategory => ({
        ...category,
        items: category.items.filter(isShown),
      }),
    );
  }, [categories, showsInactive]);
  return { ...loading, categories: shown };
}

/** The list of fields that the company adds to its people's data. */
export default function GroupAdditionalFieldsAll() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  const { filters, changeFilters } = useListFilters('attributesGroups/all');
  // Only the value `all` shows inactive records; a missing or empty filter means active ones.
  const showsInactive = filters.status === 'all';
  const { categories, status, error, loadAgain } = useCategories(showsInactive);
  const mayAdd = useAppSelector((state) => isScreenOffered(state, 'attributesGroups/add'));
  const isSubmitting = useAppSelector(({ ui }) => ui.isSubmitting);
  const language = useAppSelector(selectTextLanguage);
  const [ticked, setTicked] = useState<Ticked>([]);
  // Worked out from the ticks and the categories on screen at each render. While it is empty, the
  // delete button is disabled.
  const deletions = deletionsOf(ticked, categories);

  function remove() {
    // One category among the ticks is enough for the stronger question, because deleting a
    // category deactivates its fields too.
    const hasCategory = deletions.some(({ attribute_type }) => attribute_type === 'attributeGroup');
    const question = hasCategory
      ? 'vyx.admin.TreeviewHeaderAttributes.DeletionMessageCategory'
      : 'vyx.admin.TreeviewHeaderAttributes.DeletionMessage';
    // If only some deletions succeed, the rest stays ticked for another attempt.
    const run = () =>
      dispatch(deleteFields(deletions))
        .then(() => setTicked([]), logFailure)
        .then(loadAgain);
    // Nothing is sent yet: `run` is handed over and starts the deletion later. Once the request
    // has ended, the list is loaded again whether it succeeded or failed, because `logFailure`
    // handles the rejection before `loadAgain`.
    dispatch(
      askAbout(question, { count: ticked.length, name: firstName(ticked, categories, language) }, run),
    );
  }
  const add = () => openEditor('attributesGroups/add');

  return (
    <div className="TreeviewAttribute">
      <div className="TreeviewAttribute__header">
        <Checkbox
          name="status"
          label={t('vyx.admin.TreeviewHeaderAttributes.ShowInactive')}
          checked={showsInactive}
          onChange={({ target }) => {
            // Clear the ticks along with the filter. Otherwise a ticked inactive record could stay
            // in the list of ticks after its row has gone.
            setTicked([]);
            changeFilters({ status: target.checked ? 'all' : '' });
          }}
        />
        <div className="TreeviewAttribute__buttons">
          <Button
            look="danger"
            size="small"
            icon="trash-alt"
            disabled={deletions.length === 0}
            clickHandler={remove}
          >
            {t('vyx.admin.TreeviewHeaderAttributes.DeleteSelected')}
          </Button>
          {mayAdd && (
            <Button size="small" clickHandler={add}>
              {t('vyx.admin.TreeviewHeaderAttributes.GroupAdditionalFieldsAll')}
            </Button>
          )}
        </div>
      </div>
      {status === 'loading' && <Spinner />}
      {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
      {status === 'loaded' && categories.length === 0 && (
        <FriendlyWarningMessage
          title={t('vyx.admin.TreeviewAttributes.NotFoundTitle')}
          description={mayAdd && t('vyx.admin.TreeviewAttributes.NotFound')}
          actionButton={{
            label: t('vyx.admin.TreeviewAttributes.GroupAdditionalFieldsAll'),
            onClick: mayAdd ? add : undefined,
          }}
        />
      )}
      {status === 'loaded' && categories.length > 0 && (
        <FieldTable categories={categories} ticked={ticked} onTick={setTicked} />
      )}
      {isSubmitting && <Spinner fullscreen />}
    </div>
  );
}
