import type { ReactNode } from 'react';
import type { Loading } from '~/core/loads/useLoad';
import { useTranslate } from '~/core/translation/translate';
import { TryAgain } from '~/shell/TryAgain';
import { Spinner } from '~/shell/ui/display/Spinner';

interface BlockBodyProps {
  load: Loading;
  isEmpty: boolean;
  /** stands there when there is nothing to show */
  notFound: ReactNode;
  children: ReactNode;
}

/** What a block shows while its contents are on their way, when there are none, and when they cannot be had. */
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
      <TryAgain text={t('vyx.home.loaderror')} error={load.error} onRetry={load.askAgain} />
    </div>
  );
}
