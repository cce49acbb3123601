/*
 * Walks an administrator through a recertification: the track and its people first, then the
 * periods and reminders, then a summary. The whole draft lives in one state object; the steps
 * receive it and hand back partial changes, and furthestStep derives from it how far people may
 * go. The fields that differ from the start mark the dialog as changed and tell
 * saveRecertification what to lay over the newest stored record. Drafts of earlier saves go along
 * too, so that a repeated save can recognise a record whose response was lost.
 */
import { isEqual, pickBy } from 'es-toolkit';
import { useRef, useState } from 'react';
import { logFailure } from '~/core/log';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { loadAllValidTracks } from '~/core/tracks/trackLists';
import { useTranslate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { StepGroup } from '~/shell/ui/buttons/StepGroup';
import { useSaving } from '../kit/host/useSaving';
import { WorkDialog } from '../kit/host/WorkDialog';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import './ManageRecertification.css';
import { ManageRecertificationStepRecurrence } from './ManageRecertificationStepRecurrence';
import { ManageRecertificationStepSummary } from './ManageRecertificationStepSummary';
import { ManageRecertificationStepTrack } from './ManageRecertificationStepTrack';
import {
  daysBeforeExpiry,
  fetchRecertificationUsers,
  type Recertification,
  saveRecertification,
} from './recertifications';

const STEPS = [
  'vyx.admin.ManageRecertificationList.TracksAndFilters',
  'vyx.admin.ManageRecertificationList.RecurrenceAndNotifications',
  'vyx.admin.ManageRecertificationList.Summary',
];
/**
 * Pairs with STEPS by index, so both lists need the same length and order.
 */
const NUMBERS = [
  'vyx.admin.ManageRecertificationList.StepOne',
  'vyx.admin.ManageRecertificationList.StepTwo',
  'vyx.admin.ManageRecertificationList.StepTree',
];

const LAST_STEP = STEPS.length - 1;

/** The last step that people can open, because each step needs the choices of those before it. */
function furthestStep(data: Recertification) {
  // Without a track, or with neither group of people chosen, only the first step can be opened.
  if (data.track_id === null || !(data.participates_users || data.mandatory_users)) return 0;
  const expiration = data.expiration_period_certification_in_days ?? 0;
  // The comparison is strict, and an empty expiration counts as 0 days. With 60 days of
  // availability and a reminder at 30 days, an expiration of 61 opens the summary, but 60 does
  // not.
  const isTimed =
    data.avaliable_recertification_period_in_days !== null && expiration > daysBeforeExpiry(data);
  return isTimed ? LAST_STEP : 1;
}

interface ManageRecertificationWizardProps {
  /** the stored recertification, or the defaults for a new one */
  start: Recertification;
  onSaved: () => void;
  onClose: () => void;
}

/** Creates or edits a recertification in three steps. */
export function ManageRecertificationWizard({ start, onSaved, onClose }: ManageRecertificationWizardProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [data, setData] = useState(start);
  const [step, setStep] = useState(0);
  const { saving, wait } = useSaving();
  // Drafts of the saves started so far. A ref suffices, as nothing on the screen depends on them.
  const tries = useRef<Recertification[]>([]);
  const tracks = useScreenLoad('tracks__all', loadAllValidTracks({ customerId, skip: 0, take: MAX_TAKE }));
  const requested = useRequest(fetchRecertificationUsers(customerId, data));
  // No request is made without a track, so the list is emptied here whatever the request state
  // still holds.
  const preview = { ...requested, users: data.track_id ? (requested.data?.result ?? []) : [] };
  // Compares by content, so a field that is set back to its first value no longer counts as
  // changed.
  const changed = pickBy(data, (value, field) => !isEqual(value, start[field as keyof Recertification]));
  const furthest = furthestStep(data);

  const onChange = (change: Partial<Recertification>) => setData((before) => ({ ...before, ...change }));
  function conclude() {
    // Ignores a second press while the first save is running.
    if (saving()) return;
    // Gets only the earlier drafts: the current one is added afterwards, in a new array. A first
    // save therefore has no tries and skips the search for a lost record.
    const save = dispatch(saveRecertification(data, changed, tries.current));
    tries.current = [...tries.current, data];
    // Only a successful save calls onSaved. After a failure the draft stays, so people can press
    // again.
    wait(save.then(onSaved).catch(logFailure));
  }
  const steps = STEPS.map((key, index) => `${t(NUMBERS[index]!)}: ${t(key)}`);
  return (
    <WorkDialog
      title={t('vyx.admin.ManageRecertificationList.ManageRecertification')}
      mediumFullScreen
      isButtonRectangle
      hasChanges={Object.keys(changed).length > 0}
      saving={saving}
      onClose={onClose}
      toPrev={() => setStep(step - 1)}
      toNext={() => setStep(step + 1)}
      isLastPage={step === LAST_STEP}
      onConfirmInLastStep={conclude}
      isDisableButtonPrev={step === 0}
      isDisableButtonNext={furthest < Math.min(step + 1, LAST_STEP)}
    >
      <div id="flowBoxes">
        <StepGroup
          steps={steps}
          activeStep={steps[step]}
          activeClass="right-active active"
          onStepClick={(chosen) => {
            const next = steps.indexOf(chosen);
            // Going back is possible even if the draft has become incomplete; going forward ends
            // at the furthest step.
            if (next <= Math.max(step, furthest)) setStep(next);
          }}
        />
      </div>
      {tracks.status === 'failed' && <LoadFailed error={tracks.error} onRetry={tracks.loadAgain} />}
      {step === 0 && <ManageRecertificationStepTrack {...{ data, onChange, preview }} />}
      {step === 1 && <ManageRecertificationStepRecurrence {...{ data, onChange }} />}
      {step === 2 && <ManageRecertificationStepSummary {...{ data, onChange, preview }} />}
    </WorkDialog>
  );
}
