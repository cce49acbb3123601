/*
 * Draws a group's heading as an h2, followed by a span for the subtitle; both texts are looked up
 * with the translate function, while the custom class reaches the h2 alone.
 */
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/classNames';
import { textOf } from '../texts';
import './InstanceFormGroupTitle.css';

interface InstanceFormGroupTitleProps {
  heading: string;
  /**
   * An empty string counts as none and leaves out the span.
   */
  subtitle?: string;
  customClass?: string;
}

/** The heading of the fields that follow. Texts stand by key. */
export function InstanceFormGroupTitle({ heading, subtitle, customClass }: InstanceFormGroupTitleProps) {
  const t = useTranslate();
  return (
    <div className="FormEngine__Heading">
      <h2 className={classNames('InstanceFormGroupTitle', customClass)}>{textOf(t, heading)}</h2>
      {subtitle && <span className="InstanceFormGroupSubTitle">{textOf(t, subtitle)}</span>}
    </div>
  );
}
