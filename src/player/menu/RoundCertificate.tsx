/*
 * Renders a button that opens the certificate of a round. Pressing it calls open from
 * useCertificate; as soon as the hook holds a guid, the certificate is mounted beside the button,
 * and closing it goes back through the hook's close.
 */
import type { Round } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { CertificateOnDevice } from '~/learner/certificates/CertificateOnDevice';
import { useCertificate } from '~/learner/certificates/useCertificate';
import { Button, type ButtonProps } from '~/shell/ui/buttons/Button';
import './RoundCertificate.css';

interface RoundCertificateProps {
  round: Partial<Round>;
  /** Translation key of the button's text. */
  label: string;
  look: ButtonProps['look'];
}

export function RoundCertificate({ round, label, look }: RoundCertificateProps) {
  const t = useTranslate();
  // The round is partial and may lack an id, so the fallback keeps entityId a string. Hook and
  // dialog get the same source and so refer to the same round.
  const source = { entityTypeId: 'RD', entityId: round.roundId ?? '' } as const;
  const { guid, open, close } = useCertificate(source);
  return (
    <>
      <Button isRectangle look={look} icon="certificate" customClass="RoundCertificate" clickHandler={open}>
        {t(label)}
      </Button>
      {guid && <CertificateOnDevice source={source} guid={guid} onClose={close} />}
    </>
  );
}
