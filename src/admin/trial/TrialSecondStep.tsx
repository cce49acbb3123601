/*
 * Turns a description of the company into proposed tracks and hands them to the parent. The text
 * lives in a draft in tab storage, and useTrialForm decides when it may be sent: the trimmed text
 * must be long enough and no earlier answer may be pending. Once the assistant has answered, the
 * need for a setup is checked again, so an answer ends as overtaken, as a proposal or as an error
 * notice.
 */
import { tabStorage } from '~/core/device/storage';
import { logFailure } from '~/core/log';
import { addNotificationError } from '~/core/notifications/notices';
import { tellFailure } from '~/core/requests/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { useDraft } from '~/core/texts/useDraft';
import { useTranslate } from '~/core/translation/translate';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import { type ProposedTrack, proposeTracks } from '../creation/assistant';
import { isSetupDue } from './isSetupDue';
import { useTrialForm } from './useTrialForm';

/**
 * A name of spaces alone counts as missing.
 */
const hasName = ({ name }: { name: string }) => name.trim() !== '';

/** Removes proposals without a name, which could be neither created nor corrected here. */
const withNames = (tracks: ProposedTrack[]) =>
  tracks.filter(hasName).map((track) => ({ ...track, rounds: track.rounds.filter(hasName) }));

interface TrialSecondStepProps {
  /** called with at least one track */
  onPropose: (tracks: ProposedTrack[]) => void;
  /** called if the environment was created by another person or in another tab meanwhile */
  onOvertaken: () => void;
}

/** Asks what the company does. The assistant proposes tracks that fit. */
export function TrialSecondStep({ onPropose, onOvertaken }: TrialSecondStepProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { text, setText } = useDraft('trial_description', tabStorage);
  // The callback may use form although it is still being assigned here, because it runs only after
  // a submit.
  const form = useTrialForm(text, 'vyx.admin.TrialSecondStep.ValidationEmptyPrompt', async () => {
    try {
      const tracks = withNames(await dispatch(proposeTracks({ prompt: text.trim() })));
      const isDue = await dispatch(isSetupDue());
      // People may have left during the two requests. Without this check, onPropose would start
      // creating an environment for somebody who has put it off.
      if (!form.isOpen()) return;
      // This comes before the look at the tracks: if the company already has an environment, even
      // good proposals must not lead to a second one.
      if (!isDue) onOvertaken();
      else if (tracks.length > 0) onPropose(tracks);
      else dispatch(addNotificationError(t('vyx.admin.TrialStart.MessageErrorWhenCreate')));
    } catch (error) {
      logFailure(error);
      // The failure is logged in either case, but people are told only while they still see the
      // form.
      if (form.isOpen()) await dispatch(tellFailure(error, 'vyx.admin.TrialStart.MessageErrorWhenCreate'));
    }
  });
  return (
    <form className="TrialSecondStep__TellAboutCompany" {...form.props}>
      <TextArea
        id="prompt"
        label={t('vyx.admin.TrialSecondStep.TellAboutCompany')}
        placeholder={t('vyx.admin.TrialSecondStep.TellAboutCompanyPlaceholder')}
        value={text}
        readOnly={form.isBusy}
        meta={form.meta}
        onChange={({ target }) => {
          form.clearError();
          setText(target.value);
        }}
      />
      <SubmitButton isBusy={form.isBusy}>{t('vyx.admin.TrialSecondStep.Send')}</SubmitButton>
      <hr />
      <p className="text-sm">
        <strong>{t('vyx.admin.TrialSecondStep.Tip')}</strong> {t('vyx.admin.TrialSecondStep.FirstTip')}
      </p>
    </form>
  );
}
