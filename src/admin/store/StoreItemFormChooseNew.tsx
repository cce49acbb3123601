/*
 * Offers two buttons with help texts and reports the pressed one to the parent as 'new' or
 * 'reuse'. It keeps no state and opens nothing itself: StoreItemFormSwitch stores the answer and
 * then renders the matching form in place of this question.
 */
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import './StoreItemFormChooseNew.css';

/** Asks whether to create an item or to reuse one of another store. */
export function StoreItemFormChooseNew({ onChoose }: { onChoose: (source: 'new' | 'reuse') => void }) {
  const t = useTranslate();
  return (
    <div className="StoreItemFormChooseNew">
      <div>
        <Button clickHandler={() => onChoose('new')}>
          {t('vyx.admin.StoreItemFormChooseNew.CreateNewItem')}
        </Button>
        <p>{t('vyx.admin.StoreItemFormChooseNew.CreateNewItemHelp')}</p>
      </div>
      <div>
        <Button look="outlined" clickHandler={() => onChoose('reuse')}>
          {t('vyx.admin.StoreItemFormChooseNew.ReuseFromAnotherCompetition')}
        </Button>
        <p>{t('vyx.admin.StoreItemFormChooseNew.ReuseFromAnotherCompetitionHelp')}</p>
      </div>
    </div>
  );
}
