import { useEffect, useRef, useState } from 'react';
import { useNavigate, useParams, useSearchParams } from 'react-router';
import {
  CertificateStatus,
  loadUserCertificateAsync,
  type UserCertificateDetail,
} from '~/core/certificates/userCertificates';
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { translateAsync, useTranslate } from '~/core/translation/translate';
import { useVisitorLabels } from '~/core/translation/useVisitorLabels';
import { Spinner } from '~/shell/ui/display/Spinner';
import { RetryMessage } from '../RetryMessage';
import { CertificateSheet } from './CertificateSheet';
import './CertificateView.css';

const TIME_TO_READ_MS = 2500;

/** Key of the text that tells why the certificate can't be shown. */
function refusalOf(record: UserCertificateDetail | undefined): string | undefined {
  if (!record) return 'vyx.admin.CertificateView.LblStatusNotFound';
  if (record.status_id === CertificateStatus.annulled) return 'vyx.admin.CertificateView.LblStatusAnnulled';
  if (record.status_id === CertificateStatus.expired) return 'vyx.admin.CertificateView.LblStatusExpired';
}

/** Tells in a notice why the certificate can't be shown, and leaves the page after a moment. */
function useRefusal(key: string | undefined) {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  useEffect(() => {
    if (!key) return;
    dispatch(translateAsync(key)).then((text) => dispatch(addNotificationError(text)));
    const timer = setTimeout(() => navigate('/', { replace: true }), TIME_TO_READ_MS);
    return () => clearTimeout(timer);
  }, [dispatch, navigate, key]);
}

/** Prints the page once its pictures and fonts have loaded. */
function usePrint(isWanted: boolean) {
  const page = useRef<HTMLElement>(null);
  useEffect(() => {
    if (!isWanted) return;
    let isShown = true;
    const pictures = Array.from(page.current?.querySelectorAll('img') ?? []);
    Promise.allSettled([document.fonts?.ready, ...pictures.map((picture) => picture.decode())]).then(
      () => isShown && window.print(),
    );
    return () => {
      isShown = false;
    };
  }, [isWanted]);
  return page;
}

/** Shows a certificate to everybody who has its address, signed in or not. */
export function CertificateView() {
  const dispatch = useAppDispatch();
  useVisitorLabels('');
  const t = useTranslate();
  const { guid = '' } = useParams();
  const [searchParams] = useSearchParams();
  const [visit, setVisit] = useState(1);
  const [answer, setAnswer] = useState<{ record?: UserCertificateDetail; error?: unknown }>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: another visit asks again
  useEffect(() => {
    let isAwaited = true;
    const take = (given: typeof answer) => isAwaited && setAnswer(given);
    dispatch(loadUserCertificateAsync(guid, { silent: true })).then(
      (record) => take({ record }),
      (error: unknown) => take({ error }),
    );
    return () => {
      isAwaited = false;
      setAnswer(undefined);
    };
  }, [dispatch, guid, visit]);

  const refusal = answer && !answer.error ? refusalOf(answer.record) : undefined;
  useRefusal(refusal);
  const isShown = answer?.record !== undefined && !refusal;
  const page = usePrint(isShown && searchParams.has('print'));

  return (
    <main ref={page} className="CertificateView__page">
      {!answer && <Spinner fullscreen />}
      {answer?.error !== undefined && (
        <RetryMessage
          text={t('vyx.ui.certificateloaderror')}
          error={answer.error}
          onRetry={() => setVisit(visit + 1)}
        />
      )}
      {isShown && <CertificateSheet record={answer!.record!} />}
    </main>
  );
}
