/*
 * Shows the message that takes the place of a list without rows, in one of two wordings. Which one
 * depends on isNarrowed, and so does whether the button can act. What the button does comes from
 * the list's own add setting, together with the current filters.
 */
import { useNavigate } from 'react-router';
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/FriendlyWarningMessage';
import { textOf } from '../texts';
import { useAddAction } from './ListButtons';
import type { EditorListProps } from './types';
import type { ListFilters } from './useListFilters';

interface EmptyListProps {
  list: Pick<EditorListProps<object>, 'label' | 'testId' | 'add'>;
  filters: ListFilters;
  /** something may be hidden by the search, or cannot be added yet */
  isNarrowed: boolean;
}

/** Says that there is nothing, and offers to make the first. */
export function EmptyList({ list, filters, isNarrowed }: EmptyListProps) {
  const t = useTranslate();
  const navigate = useNavigate();
  const { link, clickHandler } = useAddAction(list.add, filters);
  const label = textOf(t, list.label);
  // The label stands between two translated pieces, so each wording needs a key for the text
  // before it and one for the text after.
  const [title, description] = isNarrowed
    ? [
        `${t('vyx.admin.EditorDefaultList.MessageAlert5')} ${label} ${t('vyx.admin.EditorDefaultList.MessageAlert6')}`,
        t('vyx.admin.EditorDefaultList.MessageAlert7'),
      ]
    : [
        `${t('vyx.admin.EditorDefaultList.MessageAlert1')} ${label} ${t('vyx.admin.EditorDefaultList.MessageAlert2')}`,
        t('vyx.admin.EditorDefaultList.MessageAlert3'),
      ];

  // The add action may bring a handler, a link or both; the handler runs first, before the screen
  // changes.
  function addFirst() {
    clickHandler?.();
    if (link) navigate(link);
  }
  return (
    <div className="EditorDefaultList__empty">
      <FriendlyWarningMessage
        testId={`${list.testId ?? ''}__EmptyList`}
        title={title}
        description={description}
        actionButton={{
          label: `${t('vyx.admin.EditorDefaultList.MessageAlert4')} ${label}`,
          onClick: isNarrowed ? undefined : addFirst,
        }}
      />
    </div>
  );
}
