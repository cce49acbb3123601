import { Children, type ReactNode } from 'react';
import { useLocation } from 'react-router';
import { useTranslate } from '~/core/translation/translate';
import { LoadErrorBoundary } from './LoadErrorBoundary';
import './PageParts.css';
import { TryAgain } from './TryAgain';

interface PagePartsProps {
  /** called when a part can't be drawn */
  onFailure?: () => void;
  children: ReactNode;
}

/**
 * Draws each child on its own. A child that fails is replaced by a message with a button that draws only this
 * child again, so the others keep what people have typed. If it fails again, the button loads the page again.
 */
export function PageParts({ onFailure, children }: PagePartsProps) {
  const t = useTranslate();
  const { key } = useLocation();
  const tellFailure = (drawAgain: () => void) => (
    <div className="PageParts__failed" role="alert">
      <TryAgain text={t('vyx.home.loaderror')} error={undefined} onRetry={drawAgain} />
    </div>
  );
  return Children.map(
    children,
    (part) =>
      part && (
        <LoadErrorBoundary visit={key} instead={tellFailure} onFailure={onFailure}>
          {part}
        </LoadErrorBoundary>
      ),
  );
}
