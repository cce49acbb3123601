import { useMemo } from 'react';
import { cleanMarkup } from '~/core/markup';

interface HtmlContentProps {
  /** markup that somebody wrote; it is cleaned here */
  html: string;
  className?: string;
}

/** Texts with markup of their own, such as statements and footers. The one way to draw them. */
export function HtmlContent({ html, className }: HtmlContentProps) {
  const __html = useMemo(() => cleanMarkup(html), [html]);
  // biome-ignore lint/security/noDangerouslySetInnerHtml: cleaned above
  return <div className={className} dangerouslySetInnerHTML={{ __html }} />;
}

export const renderHtml = (markup: string) => <HtmlContent html={markup} />;
