/*
 * Runs a dialog of four steps, one drawn at a time: personal data, a choice, a coin transfer and a
 * notice of success. usePartnerStep derives the first step from the learner's record; from then on
 * the goStep calls passed to the steps decide. Success leads back to the choice, so the learner
 * can open the catalogue or transfer again without reopening the dialog.
 */
import { useParams } from 'react-router';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Icon } from '~/shell/ui/display/Icon';
import { Spinner } from '~/shell/ui/display/Spinner';
import { CoinTransfer } from './CoinTransfer';
import './ItemStoreBalance.css';
import { PartnerProfile } from './PartnerProfile';
import { openCatalogue } from './partners';
import { usePartnerStep } from './usePartnerStep';

export interface TransferRules {
  /** Whether the environment lets learners convert coins into the partner's credits. */
  canTransferCoins?: boolean;
  /** Smallest number of coins that the partner accepts. */
  minCoins?: number;
}

const ASKS: 'document'[] = ['document'];

interface BalanceModalProps extends TransferRules {
  onCancel: () => void;
}

export function ItemStoreBalanceModal({ canTransferCoins, minCoins, onCancel }: BalanceModalProps) {
  const t = useTranslate();
  // Until the user is loaded, the document is missing and the step would be 1, so isKnown must be
  // checked before the step is drawn.
  const { isKnown, step, goStep } = usePartnerStep(ASKS);
  // The entries are functions, so elements are created for the open step alone; a step number
  // without an entry would draw an empty dialog.
  const steps: Record<number, () => React.ReactNode> = {
    1: () => (
      <PartnerProfile
        block="ItemStoreBalanceModalStep1"
        text={t('vyx.store.partner.updatedata')}
        asks={ASKS}
        onSaved={() => goStep(2)}
        onCancel={onCancel}
      />
    ),
    // If canTransferCoins is false or undefined, Choice gets no callback and leaves out its
    // transfer button, which is the one way to step 3.
    2: () => <Choice onTransfer={canTransferCoins ? () => goStep(3) : undefined} />,
    3: () => <CoinTransfer minCoins={minCoins} onDone={() => goStep(4)} onCancel={onCancel} />,
    4: () => <Done onUnderstood={() => goStep(2)} />,
  };
  return (
    <Modal small title={t('vyx.store.rewards.title')} onClickOutside={onCancel}>
      {isKnown ? steps[step]?.() : <Spinner />}
    </Modal>
  );
}

function Choice({ onTransfer }: { onTransfer?: () => void }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { competitionId = '' } = useParams();
  // The flag is in the store, and transferCoins sets it too, so the catalogue can't be opened from
  // here while coins are being sent.
  const isSubmitting = useAppSelector((state) => state.ui.isSubmitting);
  return (
    <div className="PartnerStep ItemStoreBalanceModalStep2">
      <p>{t('vyx.store.rewards.realthings')}</p>
      <p>{t('vyx.store.rewards.transferfirst')}</p>
      <p>{t('vyx.store.rewards.transferred')}</p>
      <div className="PartnerStep__buttons">
        {onTransfer && (
          <Button look="outlined" clickHandler={onTransfer}>
            {t('vyx.store.transfer.open')}
          </Button>
        )}
        <Button
          disabled={isSubmitting}
          clickHandler={() => dispatch(openCatalogue('giftpremium', competitionId))}
        >
          {t('vyx.store.rewards.opencatalogue')}
        </Button>
      </div>
    </div>
  );
}

function Done({ onUnderstood }: { onUnderstood: () => void }) {
  const t = useTranslate();
  return (
    <div className="PartnerStep PartnerStep--done ItemStoreBalanceModalStep4" role="status">
      <Icon name="check-circle" size="3x" />
      <h2>{t('vyx.store.transfer.done')}</h2>
      <p>{t('vyx.store.transfer.creditsready')}</p>
      <Button clickHandler={onUnderstood}>{t('vyx.store.transfer.understood')}</Button>
    </div>
  );
}
