import type { Round } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { CertificateOnDevice } from '~/learner/certificates/CertificateOnDevice';
import { useCertificate } from '~/learner/certificates/useCertificate';
import { Button } from '~/shell/ui/buttons/Button';
import './RoundCertificate.css';

interface RoundCertificateProps {
  round: Partial<Round>;
  /** Translation key of the button's text. */
  label: string;
  type: string;
}

export function RoundCertificate({ round, label, type }: RoundCertificateProps) {
  const t = useTranslate();
  const source = { entityTypeId: 'RD', entityId: round.roundId ?? '' } as const;
  const { address, open, close } = useCertificate(source);
  return (
    <>
      <Button isRectangle type={type} icon="certificate" customClass="RoundCertificate" clickHandler={open}>
        {t(label)}
      </Button>
      {address && <CertificateOnDevice source={source} address={address} onClose={close} />}
    </>
  );
}
