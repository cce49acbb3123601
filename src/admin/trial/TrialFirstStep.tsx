/*
 * Asks for a web address and fetches the look of that site. The text lives in a draft in the tab's
 * storage, `useTrialForm` gets it together with the action to run, and the result goes to
 * `onNext`. If fetching fails, a second button lets people go on without a look.
 */
import { useState } from 'react';
import { tabStorage } from '~/core/device/storage';
import { logFailure } from '~/core/log';
import { useAppDispatch } from '~/core/store/store';
import { useDraft } from '~/core/texts/useDraft';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { InputText } from '~/shell/ui/inputs/InputText';
import { fetchLook, type SiteLook } from '../company/branding';
import { useTrialForm } from './useTrialForm';

interface TrialFirstStepProps {
  /** called with the look of the company's site; parts that the site doesn't tell are missing */
  onNext: (look: Partial<SiteLook>) => void;
}

/** Asks for the company's website, whose look the platform takes over. */
export function TrialFirstStep({ onNext }: TrialFirstStepProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { text, setText } = useDraft('trial_site', tabStorage);
  const [hasFailed, setHasFailed] = useState(false);
  const form = useTrialForm(text, 'vyx.admin.TrialFirstStep.ValidationEmptyUrl', async () => {
    try {
      // The `await` must stay inside the `try`: without it, a rejected request would bypass the
      // `catch` and the second button would never appear.
      onNext(await dispatch(fetchLook(text.trim())));
    } catch (error) {
      // The failed request has already shown an error message.
      logFailure(error);
      // This is never reset, so after one failure the way round stays available. It is only hidden
      // while another attempt runs.
      setHasFailed(true);
    }
  });
  // Going on without the site passes `{}`, which `onNext` accepts because each part of the look
  // may be missing.
  return (
    <form className="TrialFirstStep__EnterpriseWebsite" {...form.props}>
      <InputText
        id="url"
        type="url"
        label={t('vyx.admin.TrialFirstStep.CompanyWebsite')}
        placeholder={t('vyx.admin.CustomizeWithZenu.SiteExample')}
        autoComplete="url"
        value={text}
        readOnly={form.isBusy}
        meta={form.meta}
        onChange={({ target }) => {
          // The error belongs to the text that was submitted, so it goes away as soon as the text
          // changes.
          form.clearError();
          setText(target.value);
        }}
      />
      <SubmitButton isBusy={form.isBusy}>{t('vyx.admin.TrialFirstStep.Next')}</SubmitButton>
      {hasFailed && !form.isBusy && (
        <Button look="plain" clickHandler={() => onNext({})}>
          {t('vyx.admin.TrialFirstStep.GoOnWithout')}
        </Button>
      )}
    </form>
  );
}
