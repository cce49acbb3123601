/*
 * Offers a field for a web address and a button that applies that site's look to the platform.
 * Both the button and the Enter key lead to `customize`, which asks for confirmation, runs
 * `wearSite` and shows a spinner meanwhile. The address lives in this component's own state and
 * not in the surrounding form, so saving the form doesn't include it.
 */
import { type KeyboardEvent, useState } from 'react';
import { useStore } from 'react-redux';
import { logFailure } from '~/core/log';
import type { AppStore } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { InputText } from '~/shell/ui/inputs/InputText';
import { askFirst } from '../kit/editors/askFirst';
import { wearSite } from './branding';
import './CustomizeWithZenu.css';
import { InfoLabel } from './InfoLabel';

const LABEL = 'vyx.admin.instanceFormV2.CustomizeAppearanceWithZenu';

/**
 * Takes the platform's colours and logo from the company's web site. Other values in the form stay unchanged.
 */
export function CustomizeWithZenu() {
  const t = useTranslate();
  const store = useStore() as AppStore;
  const [site, setSite] = useState('');
  const [isBusy, setIsBusy] = useState(false);

  // Asks before it becomes busy, so declining leaves the field and the button as they were.
  async function customize() {
    if (!(await askFirst(store, 'vyx.admin.CustomizeWithZenu.Question'))) return;
    setIsBusy(true);
    try {
      await store.dispatch(wearSite(site.trim()));
    } catch (error) {
      // The failed request has already shown an error notice.
      logFailure(error);
    }
    // Reached after a failure too, because the error is caught above. Otherwise the field would
    // stay disabled and the address couldn't be tried again.
    setIsBusy(false);
  }
  // Spaces alone don't count as an address, in line with the trimming before the request.
  const canBegin = !isBusy && site.trim() !== '';
  // Sits on the container, so it also hears keys pressed on the button. Those are let through,
  // because Enter on a button already clicks it, and handling it here as well would start the work
  // twice.
  const handleKey = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' || !(event.target instanceof HTMLInputElement)) return;
    // Without this, Enter would also save the surrounding form.
    event.preventDefault();
    // Holding Enter down sends repeated events, of which only the first may open the question.
    // With an empty field Enter does nothing, but the form is still not saved.
    if (canBegin && !event.repeat) customize();
  };
  return (
    <div className="CustomizeWithZenu FormEngine__Field">
      <InfoLabel
        label={LABEL}
        help="vyx.admin.instanceFormV2.CustomizeAppearanceWithZenuHelp"
        helpClass="Help--bottom"
      />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: a key of the field inside */}
      <div className="CustomizeWithZenu_Container" onKeyDown={handleKey}>
        <InputText
          name="company_site"
          type="url"
          ariaLabel={t(LABEL)}
          placeholder={t('vyx.admin.CustomizeWithZenu.SiteExample')}
          value={site}
          disabled={isBusy}
          onChange={({ target }) => setSite(target.value)}
        />
        <Button icon="magic" look="outlined" size="small" disabled={!canBegin} clickHandler={customize}>
          {t('vyx.admin.CustomizeWithZenu.Customize')}
        </Button>
      </div>
      {isBusy && <Spinner />}
    </div>
  );
}
