/*
 * Offers the points partner in two ways: as a button that opens the dialog, and as the bare
 * dialog, which PointsCatalogue shows at an address of its own. The dialog asks for missing
 * personal data through PartnerProfile, then offers the catalogue. Both forms share the same steps
 * and differ in what onCancel does.
 */
import { useParams } from 'react-router';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Spinner } from '~/shell/ui/display/Spinner';
import './ItemStoreBalance.css';
import { PartnerButton } from './PartnerButton';
import { PartnerProfile } from './PartnerProfile';
import { openCatalogue } from './partners';
import { usePartnerStep } from './usePartnerStep';

/** Opens the points partner, where the learner's points count as credits. */
export function ItemStoreConquistePontos() {
  const t = useTranslate();
  return (
    <PartnerButton
      className="conquiste-pontos-button"
      title={t('vyx.ItemStoreConquistePontosModal.Rewards')}
      renderModal={(close) => <ItemStoreConquistePontosModal onCancel={close} />}
    />
  );
}

const ASKS: ('email' | 'document')[] = ['email', 'document'];

export function ItemStoreConquistePontosModal({ onCancel }: { onCancel: () => void }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { competitionId = '' } = useParams();
  const isSubmitting = useAppSelector((state) => state.ui.isSubmitting);
  // Both fields must be stored to start at step 2: a learner with a CPF but no e-mail address
  // starts at step 1, with the CPF locked.
  const { isKnown, step, goStep } = usePartnerStep(ASKS);

  function body() {
    // This comes before the step, because an unloaded user has neither field and would get the
    // form. PartnerProfile copies stored values at its first render, so it would also start empty
    // and stay so.
    if (!isKnown) return <Spinner />;
    if (step === 1)
      return (
        <PartnerProfile
          block="ItemStoreConquistePontosModalStep1"
          text={t('vyx.ItemStoreConquistePontosModalStep1.TitleInfo')}
          asks={ASKS}
          onSaved={() => goStep(2)}
          onCancel={onCancel}
        />
      );
    return (
      <div className="PartnerStep ItemStoreConquistePontosModalStep2">
        <h2>{t('vyx.ItemStoreConquistePontosModalStep2.TitleInfo')}</h2>
        <p>{t('vyx.ItemStoreConquistePontosModalStep2.TitleDescription')}</p>
        <div className="PartnerStep__buttons">
          <Button
            disabled={isSubmitting}
            clickHandler={() => dispatch(openCatalogue('conquistePontos', competitionId))}
          >
            {t('vyx.ItemStoreConquistePontosModalStep2.Confirm')}
          </Button>
        </div>
      </div>
    );
  }

  return (
    <Modal small title={t('vyx.ItemStoreConquistePontosModal.Rewards')} onClickOutside={onCancel}>
      {body()}
    </Modal>
  );
}
