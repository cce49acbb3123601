/*
 * Draws a translated heading, with an optional subtitle, between the fields of a form.
 */
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { textOf } from '../texts';
import './InstanceFormGroupTitle.css';

/**
 * `FormEngineElement` spreads a whole heading element into these props, so their names must match
 * the element's keys.
 */
interface InstanceFormGroupTitleProps {
  heading: string;
  isPart?: boolean;
  /**
   * When missing or empty, no subtitle element is drawn.
   */
  subtitle?: string;
  customClass?: string;
}

/** The heading of the fields that follow. `heading` and `subtitle` are translation keys. */
export function InstanceFormGroupTitle(props: InstanceFormGroupTitleProps) {
  const { heading, isPart, subtitle, customClass } = props;
  const t = useTranslate();
  // Without `isPart` the heading is an h2; a part ranks one level lower.
  const Heading = isPart ? 'h3' : 'h2';
  return (
    <div className="FormEngine__Heading">
      <Heading className={classNames('InstanceFormGroupTitle', customClass)}>{textOf(t, heading)}</Heading>
      {subtitle && <span className="InstanceFormGroupSubTitle">{textOf(t, subtitle)}</span>}
    </div>
  );
}
