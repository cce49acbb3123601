import { useMemo } from 'react';
import { cleanMarkup } from '~/core/texts/markup';
import { followLink, submitBeside } from '../behaviour/followLink';

interface HtmlContentProps {
  /** markup that people wrote; it is cleaned here */
  html: string;
  className?: string;
}

/** Texts with markup of their own, such as statements and footers. The one way to draw them. */
export function HtmlContent({ html, className }: HtmlContentProps) {
  const __html = useMemo(() => cleanMarkup(html), [html]);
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

export const renderHtml = (markup: string) => <HtmlContent html={markup} />;
