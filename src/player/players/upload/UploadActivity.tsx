import { useEffect, useEffectEvent, useState } from 'react';
import { useParams } from 'react-router';
import { safeAddress } from '~/core/addresses/addresses';
import { isImageFile, readableFileName } from '~/core/files/fileNames';
import { isTrue } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { nameOf, tellRejected } from '~/core/round/answerOutcome';
import { findRejection } from '~/core/round/findRejection';
import { refreshRound } from '~/core/round/loads';
import { takeAnswerBack } from '~/core/round/offlineAnswers';
import { isOver } from '~/core/round/selectors';
import { hasTimer } from '~/core/round/timeLimit';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { within } from '~/core/time/within';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { FileUploader, useObjection } from '~/shell/ui/inputs/FileUploader';
import { useUploadAt } from '~/shell/ui/inputs/uploads';
import { PreviewMedia } from '~/shell/ui/media/PreviewMedia';
import type { ActivityPlayerProps } from '../../contract';
import { ActivityImage } from '../../frame/ActivityImage';
import { Statement } from '../../frame/Statement';
import { EssayFeedback } from '../EssayFeedback';
import '../question.css';
import { OthersFiles } from './OthersFiles';
import './UploadActivity.css';
import { acceptedExtensions } from './uploadedFiles';

const HANDED_IN = '100';
/** Longest time that an upload is delayed to find out whether the task still takes a file. */
const LOOK_MS = 10_000;

/** A task to be answered with a file. If the answer fails after the upload, only the answer is sent again. */
export function UploadActivity(props: ActivityPlayerProps) {
  const { activity, round, onActivityCompleted, onActivityAnswerChange } = props;
  const { activityId } = activity;
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const dispatch = useAppDispatch();
  const identity = useAppSelector(selectIdentity);
  const [shown, setShown] = useState<string>();
  const isDone = isTrue(activity.isDone);
  const isClosed = isOver(activity, round);
  const uploadPlace = `${round.attemptID}_${activityId}`;
  const { file = null, isStored = false } = useUploadAt(uploadPlace);
  const extensions = acceptedExtensions(activity);
  const objection = useObjection(file, extensions);
  const ownFile = safeAddress(activity.userfile);

  /** The file is stored, but the loaded module does not contain it yet. */
  const isNew = isStored && !isClosed;
  // The file is stored, but the answer that completes the activity failed.
  const isWaiting = isNew || (!isClosed && ownFile !== undefined);
  /** The learner has chosen another file, so the stored one must not be handed in. */
  const isReplaced = file !== null && !objection;
  const offer = useEffectEvent((answer?: string) => onActivityAnswerChange(activity, answer));
  const replace = useEffectEvent(() => takeAnswerBack({ attemptId: round.attemptID ?? 0, activityId }));
  useEffect(() => {
    if (isWaiting) offer(isReplaced ? undefined : HANDED_IN);
    if (isReplaced) replace();
  }, [isWaiting, isReplaced]);

  const place = { ...identity, competitionId, roundId: round.roundId, activityId };

  /** Whether the task still takes a file. If not, tells the learner why. */
  async function isOpen(): Promise<boolean> {
    const ids = { ...place, roundId: round.roundId ?? 0, attemptId: round.attemptID ?? 0 };
    const looking = dispatch(findRejection({ ...ids, isTimed: hasTimer(round) }));
    // If nobody can find out, the upload itself shows whether the service can be reached.
    const rejection = await within(LOOK_MS, looking).catch(() => undefined);
    if (!rejection) return true;
    await dispatch(refreshRound(competitionId)).catch(logFailure);
    dispatch(tellRejected([{ ...rejection, name: nameOf(activity) }]));
    return false;
  }

  return (
    <div className="UploadActivity">
      {shown && <PreviewMedia media={shown} onClick={() => setShown(undefined)} />}
      <div className="UploadActivity__question">
        <Statement activity={activity} />
      </div>
      <ActivityImage activity={activity} />
      {ownFile && !isNew && <OwnFile address={ownFile} onOpen={setShown} />}
      {(isNew || (isDone && !ownFile)) && (
        <div className="UploadActivity__feedback">
          <MessageAlert type="success">{t('vyx.activ.upload.success')}</MessageAlert>
        </div>
      )}
      {!isStored && !isClosed && (
        <div className="UploadActivity__upload">
          <FileUploader
            id="uploadActivity"
            extensions={extensions}
            purpose={{ ...place, attemptID: round.attemptID, fileUser: ownFile, isDone: activity.isDone }}
            place={uploadPlace}
            isWanted={isOpen}
            onUploadSuccess={(_, sentAt) => onActivityCompleted(activity, HANDED_IN, 1, sentAt)}
          />
        </div>
      )}
      <OthersFiles place={place} onOpen={setShown} />
      <EssayFeedback activity={activity} />
    </div>
  );
}

/** Shows the learner's file: pictures directly, other files by name. */
function OwnFile({ address, onOpen }: { address: string; onOpen: (address: string) => void }) {
  if (isImageFile(address)) {
    return (
      <div className="UploadActivity__preview_uploaded_image_container">
        <img
          className="UploadActivity__preview_uploaded_image"
          src={address}
          alt={readableFileName(address)}
        />
      </div>
    );
  }
  return (
    <Button look="outlined" icon="file-alt" clickHandler={() => onOpen(address)}>
      {readableFileName(address)}
    </Button>
  );
}
