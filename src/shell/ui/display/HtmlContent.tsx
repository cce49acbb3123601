import { useMemo } from 'react';
import { markupForPage, type TextKind } from '~/core/texts/markup';
import { followLink, submitBeside } from '../behaviour/followLink';
import './HtmlContent.css';

interface HtmlContentProps {
  /** markup written by people; sanitised here */
  html: string;
  /** terms and privacy notices may hold less than other texts */
  kind?: TextKind;
  className?: string;
}

/**
 * Text with markup that may set its own position. The surrounding element must keep it inside with `contain:
 * paint`.
 */
export function PlacedHtml({ html, kind, className }: HtmlContentProps) {
  const __html = useMemo(() => markupForPage(html, kind), [html, kind]);
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: links turn keys into clicks
    // biome-ignore lint/a11y/noStaticElementInteractions: the clicks are those of the links within
    <div
      className={className}
      onClick={followLink}
      onSubmit={submitBeside}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: cleaned above
      dangerouslySetInnerHTML={{ __html }}
    />
  );
}

/** Draws texts with markup, such as statements and footers. Use this instead of `dangerouslySetInnerHTML`. */
export const HtmlContent = (props: HtmlContentProps) => (
  <div className="HtmlContent">
    <PlacedHtml {...props} />
  </div>
);
