import type { ReactNode } from 'react';
import type { Loading } from '~/core/requests/useLoad';
import { useTranslate } from '~/core/translation/translate';
import { TryAgain } from '~/shell/loading/TryAgain';
import { Spinner } from '~/shell/ui/display/Spinner';

interface BlockBodyProps {
  load: Loading;
  isEmpty: boolean;
  /** Shown if the block is empty. */
  notFound: ReactNode;
  children: ReactNode;
}

/**
 * Shows a block's content. If there is none, shows a placeholder, a message or, after a failure, a button to
 * try again.
 */
export function BlockBody({ load, isEmpty, notFound, children }: BlockBodyProps) {
  const t = useTranslate();
  if (!isEmpty) return children;
  if (load.status === 'loading') {
    return (
      <div className="Block__coming skeleton">
        <div className="visually-hidden">
          <Spinner />
        </div>
      </div>
    );
  }
  if (load.status === 'loaded') return notFound;
  return (
    <div className="Block__failed" role="status">
      <TryAgain text={t('vyx.home.loaderror')} error={load.error} onRetry={load.loadAgain} />
    </div>
  );
}
