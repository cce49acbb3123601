import { createContext, use } from 'react';
import { useNavigate, useParams } from 'react-router';
import { isRefused } from '~/core/http/apiError';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { EmptyState } from './layout/EmptyState';
import { addressOf } from './places';

/** Reloads the whole environment: when one part has failed to load, others may have failed, too. */
export const RestartEnvironment = createContext(() => {});

interface RetryMessageProps {
  text: string;
  error: unknown;
  /** Needed only outside an environment. Inside one, the button reloads the environment. */
  onRetry?: () => void;
}

/**
 * Tells what could not be loaded, and offers another try or, if access was refused, only another environment.
 */
export function RetryMessage({ text, error, onRetry }: RetryMessageProps) {
  const t = useTranslate();
  const navigate = useNavigate();
  const { competitionId } = useParams();
  const restart = use(RestartEnvironment);
  const isRefusal = isRefused(error);
  return (
    <EmptyState icon={isRefusal ? 'user-lock' : 'cloud'} text={isRefusal ? t('vyx.ui.notallowed') : text}>
      {!isRefusal && <Button clickHandler={onRetry ?? restart}>{t('vyx.all.tryagain')}</Button>}
      {competitionId && (
        <Button look="plain" clickHandler={() => navigate(addressOf('environments'))}>
          {t('vyx.ui.changecompetition')}
        </Button>
      )}
    </EmptyState>
  );
}
