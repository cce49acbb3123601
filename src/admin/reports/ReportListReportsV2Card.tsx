/*
 * Draws one report as a list item with its description, help link and a button to open it, and
 * leaves room for further buttons from the caller. The link is a component of its own because the
 * report's header shows it too.
 */
import type { ReactNode } from 'react';
import { safeAddress } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { NamedPart } from '~/shell/ui/display/PartName';

interface ReportListReportsV2CardProps {
  id?: string;
  description: string;
  info?: string;
  urlArticle?: string;
  /**
   * Called by the view button. The card does no navigation itself, so the caller decides what
   * opening means.
   */
  onOpen: () => void;
  /** further buttons on the report's card */
  children?: ReactNode;
}

export function ReportListReportsV2Card(props: ReportListReportsV2CardProps) {
  const { id, description, info, urlArticle, onOpen, children } = props;
  const t = useTranslate();
  return (
    <li id={id} className="ReportListReportsV2Card">
      <NamedPart name={description}>
        <h3>{description}</h3>
        <p className="ReportListReports__description">
          {info} <ReportArticle address={urlArticle} />
        </p>
        <div className="ReportListReportsV2Card__footer">
          <Button size="small" clickHandler={onOpen}>
            {t('vyx.admin.ReportListReports.ToView')}
          </Button>
          {children}
        </div>
      </NamedPart>
    </li>
  );
}

/** A link to the report's help page, if there is one. */
export function ReportArticle({ address }: { address?: string }) {
  const t = useTranslate();
  // An address that `safeAddress` does not return counts as none. Leaving early also drops the
  // parentheses around the link, which would otherwise stand empty after the text.
  const href = safeAddress(address);
  if (!href) return null;
  return (
    <>
      (
      <a href={href} target="_blank" rel="noreferrer">
        {t('vyx.admin.ReportListReportsV2Card.LearnMore')}
      </a>
      )
    </>
  );
}
