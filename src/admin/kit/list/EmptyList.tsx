import { lowerFirst } from 'es-toolkit';
import { useNavigate } from 'react-router';
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { useChoiceOptions } from '../choices/RecordSelect';
import { textOf } from '../texts';
import { chooseFirst, useAddAction } from './ListButtons';
import type { EditorListProps, ListFilterName } from './types';
import type { ListFilters } from './useListFilters';

interface EmptyListProps {
  list: Pick<EditorListProps<object>, 'label' | 'plural' | 'testId' | 'add'>;
  filters: ListFilters;
  /** true when a search or filter may hide records */
  isNarrowed: boolean;
  /** filter that has to be chosen before anything is listed */
  missing?: ListFilterName;
}

/** Writes a name as it stands within a sentence: "Trilha" becomes "trilha", "SCORM" stays. */
const within = (name: string) => (/^\p{Lu}\p{Ll}/u.test(name) ? lowerFirst(name) : name);

/** Says that the list is empty, and offers to add the first record. */
export function EmptyList({ list, filters, isNarrowed, missing }: EmptyListProps) {
  const t = useTranslate();
  const navigate = useNavigate();
  const { link, clickHandler } = useAddAction(list.add, filters);
  const label = textOf(t, list.label);
  if (missing) return <NothingChosen testId={list.testId} missing={missing} filters={filters} />;
  const several = within(list.plural ? textOf(t, list.plural) : label);
  const [title, description] = isNarrowed
    ? [
        `${t('vyx.admin.EditorDefaultList.MessageAlert5')} ${several} ${t('vyx.admin.EditorDefaultList.MessageAlert6')}`,
        t('vyx.admin.EditorDefaultList.MessageAlert7'),
      ]
    : [
        `${t('vyx.admin.EditorDefaultList.MessageAlert1')} ${several} ${t('vyx.admin.EditorDefaultList.MessageAlert2')}`,
        t('vyx.admin.EditorDefaultList.MessageAlert3'),
      ];

  function addFirst() {
    clickHandler?.();
    if (link) navigate(link);
  }
  return (
    <div className="EditorDefaultList__empty">
      <FriendlyWarningMessage
        testId={`${list.testId ?? ''}__EmptyList`}
        title={title}
        description={isNarrowed || list.add ? description : undefined}
        actionButton={{
          label: `${t('vyx.admin.EditorDefaultList.MessageAlert4')} ${within(label)}`,
          onClick: isNarrowed || !list.add ? undefined : addFirst,
        }}
      />
    </div>
  );
}

interface NothingChosenProps extends Pick<EmptyListProps, 'filters'> {
  testId?: string;
  missing: ListFilterName;
}

/** Names the filter to choose first, and says so if there is nothing to choose from. */
function NothingChosen({ testId = '', missing, filters }: NothingChosenProps) {
  const t = useTranslate();
  const { options, error } = useChoiceOptions(missing, filters);
  const isNoneThere = options?.length === 0 && !error;
  return (
    <div className="EditorDefaultList__empty">
      <FriendlyWarningMessage
        testId={`${testId}__EmptyList`}
        title={chooseFirst(t, missing)}
        description={isNoneThere ? t('vyx.admin.EditorDefaultList.NothingToChoose') : undefined}
      />
    </div>
  );
}
