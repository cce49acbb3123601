/*
 * Frames a chart, passed in as children, with a title, optional help and a footer with actions.
 * The footer offers a picture of the card and, unless hidden, a way to the chart's details. The id
 * ties these together: it marks the section in the page and goes into the address as chartId when
 * the details are opened.
 */
import { type CSSProperties, type ReactNode, useRef } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { Help } from '~/shell/ui/dialogs/Help';
import { NamedPart } from '~/shell/ui/display/PartName';
import './AnalyticsCard.css';
import { PictureButton } from './PictureButton';

interface AnalyticsCardProps {
  /** id of the chart, such as "chart1" */
  id: string;
  /**
   * Serves as the visible heading, the accessible name of the section and the name given to
   * NamedPart.
   */
  title: string;
  help?: string;
  style?: CSSProperties;
  /** hides the button that opens the chart's details */
  hideDetail?: boolean;
  children: ReactNode;
}

/** A titled frame around a chart. */
export function AnalyticsCard({ id, title, help, style, hideDetail, children }: AnalyticsCardProps) {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  // Points at the outer section, so that PictureButton receives the whole card and not just the
  // chart.
  const cardRef = useRef<HTMLElement>(null);
  return (
    <section ref={cardRef} className="AnalyticsCard" style={style} aria-label={title} data-chart={id}>
      <NamedPart name={title}>
        <h2>
          {title} {help && <Help>{help}</Help>}
        </h2>
        <div className="AnalyticsCard__body">{children}</div>
        <div className="AnalyticsCard__footer">
          <PictureButton of={cardRef} customClass="AnalyticsCard__download" />
          {!hideDetail && (
            <Button
              look="plain"
              size="tiny"
              customClass="AnalyticsCard__detail"
              clickHandler={() => openEditor('analytics/detail', { chartId: id })}
            >
              {t('vyx.admin.AnalyticsCard.Detail')}
            </Button>
          )}
        </div>
      </NamedPart>
    </section>
  );
}
