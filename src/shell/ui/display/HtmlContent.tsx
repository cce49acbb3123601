import { useMemo } from 'react';
import { cleanMarkup } from '~/core/texts/markup';
import { followLink, submitBeside } from '../behaviour/followLink';

interface HtmlContentProps {
  /** markup written by people; sanitised here */
  html: string;
  className?: string;
}

/** Draws texts with markup, such as statements and footers. Use this instead of `dangerouslySetInnerHTML`. */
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
