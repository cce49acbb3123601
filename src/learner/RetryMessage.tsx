import { createContext, use } from 'react';
import { useNavigate, useParams } from 'react-router';
import { isRefused } from '~/core/http/apiError';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { EmptyState } from './layout/EmptyState';
import { addressOf } from './places';

/** Opens the environment afresh: when one thing of it has failed to load, others may have too. */
export const RestartEnvironment = createContext(() => {});

interface RetryMessageProps {
  text: string;
  /** why it could not */
  error: unknown;
  /** outside an environment, which has a way of its own */
  onRetry?: () => void;
}

/** Says what could not be loaded. One can try again, unless it was refused, or turn to another environment. */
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
        <Button type="4" clickHandler={() => navigate(addressOf('environments'))}>
          {t('vyx.ui.changecompetition')}
        </Button>
      )}
    </EmptyState>
  );
}
