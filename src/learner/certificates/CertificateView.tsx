import { useEffect, useRef } from 'react';
import { useNavigate, useParams, useSearchParams } from 'react-router';
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { useVisitorLabels } from '~/core/translation/useVisitorLabels';
import './CertificateView.css';
import { IssuedCertificate } from './IssuedCertificate';
import { useIssuedCertificate } from './useIssuedCertificate';

const TIME_TO_READ_MS = 2500;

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
  useVisitorLabels('');
  const { guid = '' } = useParams();
  const [searchParams] = useSearchParams();
  const certificate = useIssuedCertificate(guid);
  useRefusal(certificate.refusal);
  const page = usePrint(certificate.record !== undefined && searchParams.has('print'));

  return (
    <main ref={page} className="CertificateView__page">
      <IssuedCertificate {...certificate} />
    </main>
  );
}
