/*
 * Asks how many coins to convert, judges the number as it is typed and sends it after a
 * confirmation. The result of refusalOf drives the previewed balance, the error message and the
 * submit button. Submitting only opens an alert, and confirming that alert starts the transfer.
 * Success ends the form; a failure that leaves the result open is remembered, shown as a warning
 * with a way to the partner's catalogue, and passed on to transferCoins with the next attempt.
 */
import { type FormEvent, useState } from 'react';
import { useParams } from 'react-router';
import { selectUserRelated } from '~/core/environment/userRelated';
import { logFailure } from '~/core/log';
import { useIsOpen } from '~/core/requests/useIsOpen';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useFormatNumber } from '~/core/translation/numbers';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { Icon } from '~/shell/ui/display/Icon';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { numberFault, typedNumber } from '~/shell/ui/inputs/numberFault';
import { MaybeTransferred, tellPaid } from '../pay';
import { refusalOf } from '../storeRules';
import { ItemStoreBalanceLabel } from './ItemStoreBalanceLabel';
import { openCatalogue, transferCoins } from './partners';

interface CoinTransferProps {
  /**
   * If left out, it counts as 0: there is no minimum, and the hint about it is hidden.
   */
  minCoins?: number;
  onDone: () => void;
  onCancel: () => void;
}

/** Form that converts coins into credits of the rewards partner. */
export function CoinTransfer({ minCoins = 0, onDone, onCancel }: CoinTransferProps) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const dispatch = useAppDispatch();
  const { competitionId = '' } = useParams();
  // Coins that have not loaded count as 0 here, the cautious choice for a transfer. The purchase
  // dialog assumes infinitely many instead and leaves the decision to the service.
  const { coins = 0 } = useAppSelector(selectUserRelated);
  const isSubmitting = useAppSelector((state) => state.ui.isSubmitting);
  const isOpen = useIsOpen();
  // Undefined means that nothing has been typed yet, which keeps the error message away from a
  // newly opened form even if its amount of 0 is refused.
  const [entered, setEntered] = useState<string>();
  /** Coins of the last transfer, if nobody can tell whether it has arrived. */
  const [doubtful, setDoubtful] = useState<number>();
  // An untouched or emptied field counts as 0 and "25" as 25. A faulty entry becomes NaN, so that
  // it isn't mistaken for an empty field.
  const amount = numberFault(entered, {}) ? Number.NaN : Number(entered || 0);
  const refusal = refusalOf({ wish: 'transfer', amount, least: minCoins, coins });

  // If the form was closed while the coins were being sent, onDone would act on a step that is
  // gone, so tellPaid reports the success instead.
  const transfer = () =>
    dispatch(transferCoins(competitionId, amount, doubtful !== undefined)).then(
      () => (isOpen.current ? onDone() : dispatch(tellPaid())),
      (failure) => {
        // The number comes from the failure, not from the field, whose content can differ from
        // what was sent. Any other kind of failure clears an earlier doubt and its warning.
        setDoubtful(failure instanceof MaybeTransferred ? failure.coins : undefined);
        logFailure(failure);
      },
    );
  function ask(event: FormEvent) {
    event.preventDefault();
    // Also stops a second question from opening while a submission is running.
    if (refusal || isSubmitting) return;
    const message = fillPlaceholders(t('vyx.store.transfer.sure'), { coins: formatNumber(amount) });
    // transfer keeps the amount of this render, so the number sent is the one named in the
    // question.
    dispatch(showAlert({ message, onConfirm: transfer }));
  }

  // The browser's own validation is off, so the text from refusalOf is the one people see. A
  // refused amount is previewed as 0, because it may be NaN. The field starts at 1 without a
  // minimum, and at 50 if minCoins is 50.
  return (
    <form className="PartnerStep ItemStoreBalanceModalStep3" noValidate onSubmit={ask}>
      <p>{t('vyx.store.transfer.howmany')}</p>
      <div className="ItemStoreBalanceModalStep3__amount">
        <ItemStoreBalanceLabel newValue={refusal ? 0 : amount} />
        <Icon name="arrow-right" />
        <InputNumber
          id="coins"
          isWhole
          min={Math.max(1, minCoins)}
          max={coins}
          ariaLabel={t('vyx.store.transfer.howmany')}
          // A placeholder, because a real 0 would become part of the typed number.
          placeholder="0"
          value={entered ?? ''}
          onChange={({ target }) => setEntered(typedNumber(target))}
        />
      </div>
      {minCoins > 0 && (
        <MessageAlert>
          {fillPlaceholders(t('vyx.store.transfer.least'), { min: formatNumber(minCoins) })}
        </MessageAlert>
      )}
      {/* While coins are being sent, their number may already be lower, which must not show as an error. */}
      {entered !== undefined && refusal && !isSubmitting && (
        <MessageAlert type="danger">{t(refusal)}</MessageAlert>
      )}
      {doubtful !== undefined && (
        <MessageAlert type="warning" className="PartnerStep">
          {fillPlaceholders(t('vyx.store.transfer.maybesent'), { coins: formatNumber(doubtful) })}
          <Button
            look="outlined"
            size="small"
            disabled={isSubmitting}
            clickHandler={() => dispatch(openCatalogue('giftpremium', competitionId))}
          >
            {t('vyx.store.rewards.opencatalogue')}
          </Button>
        </MessageAlert>
      )}
      <div className="PartnerStep__buttons">
        <Button look="outlined" disabled={isSubmitting} clickHandler={onCancel}>
          {t('vyx.all.cancel')}
        </Button>
        <SubmitButton disabled={refusal !== undefined} isBusy={isSubmitting}>
          {t('vyx.store.transfer.submit')}
        </SubmitButton>
      </div>
    </form>
  );
}
