/*
 * Renders one list item with a label and a summary of the chosen values, where the summary doubles
 * as the edit button. The handlers decide what the chip offers. Without `onEdit` the summary stays
 * readable in a disabled button with no pen icon or title; without `onDelete` there is no remove
 * button.
 */
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import './AnalyticsFilterItem.css';

interface AnalyticsFilterItemProps {
  label: string;
  /** summary of the chosen values */
  text: string;
  onEdit?: () => void;
  onDelete?: () => void;
  /**
   * Blocks both buttons but, unlike a missing handler, leaves the pen and the remove button
   * visible.
   */
  disabled?: boolean;
}

/** A chip for one part of a filter. */
export function AnalyticsFilterItem({ label, text, onEdit, onDelete, disabled }: AnalyticsFilterItemProps) {
  const t = useTranslate();
  return (
    <li className="AnalyticsFilterItem">
      <span className="AnalyticsFilterItem__label">{label}</span>
      <span className="AnalyticsFilterItem__selected">
        <button
          type="button"
          disabled={disabled || !onEdit}
          onClick={onEdit}
          title={onEdit && t('vyx.ui.edit')}
        >
          {onEdit && <Icon name="pen" size="xs" />}
          <span className="visually-hidden">{label}</span>
          {text}
        </button>
        {onDelete && (
          <button
            type="button"
            className="AnalyticsFilterItem__delete"
            disabled={disabled}
            onClick={onDelete}
            aria-label={`${t('vyx.admin.AnalyticsFilterItem.Remove')} ${label}`}
          >
            <Icon name="times" size="xs" />
          </button>
        )}
      </span>
    </li>
  );
}
