/*
 * Shows the answers to one chosen activity of a module and lets administrators score them, write
 * feedback and download uploaded files. The module comes from the address's query string; its
 * activities fill the select, and choosing one loads the answers into the store. The table is
 * built from the store's answers after the search has narrowed them. Scores from the cells and
 * feedback from the dialog take the same path through one queue to `saveAnswer`, which updates the
 * row in the store, so the table shows the result without a reload.
 */
import { useState } from 'react';
import { useStore } from 'react-redux';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { fileExtension } from '~/core/files/fileNames';
import { fetchZipOfFiles } from '~/core/files/remoteFiles';
import { saveFile } from '~/core/files/saveFile';
import { logFailure } from '~/core/log';
import { addNotificationError, addNotificationSuccess } from '~/core/notifications/notices';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { type AppStore, useAppDispatch, useAppSelector } from '~/core/store/store';
import { containsIgnoringAccents, shorten } from '~/core/texts/texts';
import { oneByOne } from '~/core/time/oneByOne';
import { useTranslate } from '~/core/translation/translate';
import { useFoundCount } from '~/shell/ui/behaviour/useFoundCount';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Select } from '~/shell/ui/inputs/Select';
import { downloadFile } from '~/shell/ui/media/openFile';
import { PreviewMedia } from '~/shell/ui/media/PreviewMedia';
import { Table } from '~/shell/ui/table/Table';
import { askWhose } from '../../kit/editors/askFirst';
import { LoadFailed } from '../../kit/LoadFailed';
import { NumberCell } from '../../kit/list/NumberCell';
import { useScreenLoad, useScreenLoads } from '../../kit/useScreenLoads';
import { loadRoundActivities } from '../activities/roundActivityLinks';
import './AssignScore.css';
import {
  ANSWER_STATUSES,
  type AnswerScoreRow,
  HANDED_IN,
  loadAnswersScore,
  SCORED_BY_HAND,
  saveAnswer,
} from './answers';
import { FeedbackDialog } from './FeedbackDialog';

/**
 * The keys are the fields of an answer that can be saved here, and `save` accepts no other name.
 * The texts name the field in the question about conflicting versions.
 */
const NAMES = {
  score: 'vyx.admin.RoundFormAssignScore.Score',
  feedback: 'vyx.admin.RoundFormAssignScore.Feedback',
} as const;

/** Loads the answers to an activity of the open module, and saves their scores and feedback. */
function useAnswers(activityId: string) {
  const t = useTranslate();
  const store = useStore() as AppStore;
  const { customerId } = useAppSelector(selectIdentity);
  const location = useLocation();
  // A parameter that is absent becomes undefined rather than null, so that defaults apply:
  // `roundId` falls back to an empty string here, and `trackId` to 0 in the request of
  // `loadAnswersScore`.
  const [roundId = '', trackId, competitionId] = (['roundId', 'trackId', 'competitionId'] as const).map(
    (name) => getQuerystringByKey(location, name) ?? undefined,
  );
  const load = loadAnswersScore(customerId, { roundId, trackId, competitionId, activityId });
  // Without a chosen activity the list of loads is empty, so no answers are requested.
  const loading = useScreenLoads(activityId ? [{ entity: 'answer', load }] : []);
  const answers = useAppSelector((state) => selectResults(state, 'answer'));

  // Scores and feedback are saved one after another. The list does not reload after a save, because people go
  // on typing in it.
  const [inTurn] = useState(oneByOne);
  // Resolves both when the value was stored and when people kept the other administrator's
  // version, and rejects when the save failed or the question was left unanswered. The feedback
  // dialog relies on this: it closes in the first two cases and stays open in the others.
  async function save(answer: AnswerScoreRow, name: keyof typeof NAMES, value: string | number | null) {
    // `saveAnswer` calls this if the stored value differs both from the one last seen and from the
    // new one. True overwrites the stored value, and false keeps it.
    async function mayReplace(stored: AnswerScoreRow) {
      const choice = await askWhose(store, [`${t(NAMES[name])} (“${stored[name] ?? ''}”)`]);
      // Returning false here would count as a decision for the stored version. Throwing ends the
      // save before anything is sent and lets the caller know that it is unfinished.
      if (!choice) throw new Error('No version was chosen.');
      return choice === 'own';
    }
    // The computed key limits the change to one field; `saveAnswer` takes the rest of the row from
    // the newest stored version.
    const change = saveAnswer(load, answer, { [name]: value }, mayReplace);
    // `saveAnswer` reads the whole row and then writes it back. If a score and feedback for the
    // same row overlapped, both could read the row before either was written, and the later write
    // would drop the other's value. False means that the stored version was kept, so no success is
    // announced.
    if (!(await inTurn(() => store.dispatch(change)))) return;
    store.dispatch(addNotificationSuccess(t('vyx.admin.SuccessSave')));
    // Reload the attempts, because another tab shows them with their points.
    store.dispatch(reloadData('attempts'));
  }
  return { ...loading, answers, save };
}

/** Lets administrators score the answers to one activity at a time. */
export function AssignScore() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const location = useLocation();
  const [activityId, setActivityId] = useState('');
  const [sought, setSought] = useState('');
  const [edited, setEdited] = useState<AnswerScoreRow>();
  // `edited` and `previewed` hold the row as it was when its button was clicked, and having a row
  // is what opens the dialog or the preview. A later change in the store doesn't alter these
  // copies.
  const [previewed, setPreviewed] = useState<AnswerScoreRow>();
  const placing = useScreenLoad(
    'roundActivities',
    loadRoundActivities(customerId, getQuerystringByKey(location, 'roundId') ?? ''),
  );
  const placed = useAppSelector((state) => selectResults(state, 'roundActivities'));
  const { status, error, loadAgain, answers, save } = useAnswers(activityId);

  // The select works with strings, so the id is converted before comparing. The result is
  // undefined while no activity is chosen, which also hides the buttons that depend on the type.
  const chosen = placed.find(({ activity_id }) => String(activity_id) === activityId)?.activity;
  const type = chosen?.activity_type.activity_type_id;
  const isFile = type !== undefined && HANDED_IN.includes(type);
  // For an activity titled “Essay” and the extension “pdf”, the name ends in “ - Essay.pdf”. An
  // empty extension is filtered out, so that no dot is left at the end.
  const fileNameOf = ({ name, fileUrl }: AnswerScoreRow) =>
    [`${name} - ${chosen?.title}`, fileExtension(fileUrl ?? '')].filter(Boolean).join('.');
  // The search looks at name and email, but not at the login. The result feeds the table, the
  // count and the download of all files, so a search narrows all three.
  const found = answers.filter(
    ({ name, email }) =>
      // Answers of the platform's own staff are only tests.
      !name.includes('Orvane') && [name, email].some((text) => containsIgnoringAccents(text ?? '', sought)),
  );
  useFoundCount(status === 'loaded' ? found.length : undefined, sought);

  // Null passes the check and clears the score, after which `saveAnswer` marks the answer as
  // waiting for correction. Zero is a valid score. A negative number is refused before any
  // request. Failures end here in the log, whereas feedback goes to `save` directly because its
  // dialog needs the rejection.
  async function saveScore(answer: AnswerScoreRow, score: number | null) {
    if (score !== null && score < 0) {
      dispatch(addNotificationError(t('vyx.admin.RoundFormAssignScore.NegativeScore')));
    } else await save(answer, 'score', score).catch(logFailure);
  }
  async function downloadAll() {
    // Returning an empty array from `flatMap` drops the answers without a file.
    const files = found.flatMap(({ name: userName, fileUrl }) =>
      fileUrl ? { userName, fileUrl, originName: chosen?.title ?? '' } : [],
    );
    const name = `${t('vyx.admin.RoundFormAssignScore.DownloadAllFiles')} - ${chosen?.title}.zip`;
    await tellFailure(async () => saveFile(await dispatch(fetchZipOfFiles(files)), name));
  }
  // Takes a function instead of a promise, so that the work starts inside the `try` and a failure
  // to fetch or to save is both logged and shown.
  async function tellFailure(download: () => Promise<unknown>) {
    try {
      await download();
    } catch (error) {
      logFailure(error);
      dispatch(addNotificationError(t('vyx.ui.loadfailed')));
    }
  }

  const small = { look: 'outlined', size: 'tiny' } as const;
  // The cells replace `score` with an element, so the handlers use the original `answer`; passing
  // the row would send that element as data. The service's own wording of the status is shown if
  // its translation comes out empty.
  const rows = found.map((answer) => ({
    ...answer,
    answerStatus: t(ANSWER_STATUSES[answer.answerStatus] ?? '') || answer.answerStatus,
    score: (
      <NumberCell
        id={`score-${answer.userId}`}
        label={t('vyx.admin.RoundFormAssignScore.Score')}
        value={answer.score}
        onSave={(score) => saveScore(answer, score)}
      />
    ),
    dissertativeShort: shorten(answer.dissertativeAnswer ?? '', 23),
    actions: (
      <div className="RoundFormAssignScore__actions">
        {isFile && answer.fileUrl && (
          <>
            <Button
              {...small}
              icon="eye"
              label={t('vyx.admin.InputMediaLibrary.View')}
              clickHandler={() => setPreviewed(answer)}
            />
            <Button
              {...small}
              icon="download"
              label={t('vyx.admin.RoundFormAssignScore.Download')}
              clickHandler={() => tellFailure(() => downloadFile(answer.fileUrl ?? '', fileNameOf(answer)))}
            />
          </>
        )}
        {type && SCORED_BY_HAND.includes(type) && (
          <Button {...small} clickHandler={() => setEdited(answer)}>
            {t('vyx.admin.RoundFormAssignScore.Feedback')}
          </Button>
        )}
      </div>
    ),
  }));

  // This return has to stay below the hooks, because React needs them to run in the same order on
  // every render.
  if (placing.status !== 'loaded') {
    return placing.status === 'failed' ? (
      <LoadFailed error={placing.error} onRetry={placing.loadAgain} />
    ) : (
      <Spinner />
    );
  }
  // Loading and failure of the answers are shown below the header, so another activity can still
  // be chosen. The value “0” is treated like the empty option. The message about missing answers
  // also appears when a search matches none.
  return (
    <div className="RoundFormAssignScore RoundFormAssignScoreV2 EditorDefaultList">
      <div className="RoundFormAssignScore__header RoundFormAssignScoreV2__header">
        <Select
          id="filterActivity"
          label={t('vyx.admin.RoundFormAssignScore.activity')}
          value={activityId}
          options={[
            { value: '', label: t('vyx.admin.all.Select') },
            ...placed.map(({ activity }) => ({ value: activity.activity_id, label: activity.title })),
          ]}
          onChange={({ target }) => setActivityId(target.value === '0' ? '' : target.value)}
        />
        <InputText
          id="filterName"
          type="search"
          label={t('vyx.admin.RoundFormAssignScore.Name')}
          value={sought}
          onChange={({ target }) => setSought(target.value)}
        />
        {isFile && (
          <Button
            look="outlined"
            size="small"
            icon="download"
            customClass="RoundFormAssignScore__btn_download_all RoundFormAssignScoreV2__btn_download_all"
            disabled={!found.some(({ fileUrl }) => fileUrl)}
            clickHandler={downloadAll}
          >
            {t('vyx.admin.RoundFormAssignScore.DownloadAllFiles')}
          </Button>
        )}
      </div>
      {activityId && status === 'loading' && <Spinner />}
      {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
      {activityId && status === 'loaded' && rows.length === 0 && (
        <FriendlyWarningMessage title={t('vyx.admin.RoundFormAssignScore.NoAnswers')} />
      )}
      {status === 'loaded' && rows.length > 0 && (
        <Table
          data={rows}
          keyField="userId"
          nameField="name"
          columns={{
            name: { label: t('vyx.admin.RoundFormAssignScore.Name') },
            login: { label: t('vyx.admin.RoundFormAssignScore.Login') },
            answerStatus: { label: t('vyx.admin.RoundFormAttempts.Status') },
            score: { label: `${t('vyx.admin.RoundFormAssignScore.Score')} (%)` },
            dissertativeShort: { label: t('vyx.admin.RoundFormAssignScore.dissertation') },
            actions: { isOffer: true },
          }}
        />
      )}
      {edited && (
        <FeedbackDialog
          answer={edited}
          onSave={(feedback) => save(edited, 'feedback', feedback)}
          onClose={() => setEdited(undefined)}
        />
      )}
      {previewed?.fileUrl && (
        <PreviewMedia
          media={previewed.fileUrl}
          fileName={fileNameOf(previewed)}
          onClick={() => setPreviewed(undefined)}
        />
      )}
    </div>
  );
}
