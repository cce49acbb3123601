/*
 * Loads the answers people gave in one module and shows them in a dialog, one block per activity.
 * The rows from `queryAnswers` pass through `activitiesOf`, which groups them, and
 * ChartHomeAnswerModalActivity then draws an activity as a bar chart, or as a message if it has no
 * choices. The dialog also has a spinner for loading, a retry for failures and a notice for an
 * empty result.
 */
import { useRef } from 'react';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { plainText } from '~/core/texts/texts';
import { useTranslate } from '~/core/translation/translate';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ActivityFormTitle } from '../../activities/ActivityFormTitle';
import { LoadFailed } from '../../kit/LoadFailed';
import { ChartFigure } from '../canvas/ChartFigure';
import { MEANINGS } from '../meanings';
import { PictureButton } from '../PictureButton';
import {
  type AdhesionPlace,
  type AdhesionScoreRow,
  type AnsweredActivity,
  activitiesOf,
  queryAnswers,
} from './adhesion';
import './ChartHomeAnswersModal.css';

interface ChartHomeAnswersModalProps {
  /** results of the module */
  row: AdhesionScoreRow;
  place: AdhesionPlace;
  onClose: () => void;
}

/** Shows how people have answered the activities of a module. */
export function ChartHomeAnswersModal({ row, place, onClose }: ChartHomeAnswersModalProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  // Without a round id there is no module to ask about, so `undefined` takes the place of the
  // request.
  const { status, data, error, loadAgain } = useRequest(
    row.round_id ? queryAnswers(customerId, place, row.round_id) : undefined,
  );
  // `data` is missing until the response arrives, and `activitiesOf` needs an array, so anything
  // else counts as no rows.
  const activities = activitiesOf(Array.isArray(data) ? data : []);
  return (
    <Modal title={t('vyx.admin.ChartHomeAnswersModal.Answers')} medium onClickOutside={onClose}>
      <div className="ChartHomeAnswersModal">
        {status === 'loading' && <Spinner />}
        {error && <LoadFailed error={error} onRetry={loadAgain} />}
        {activities.map((activity) => (
          <ChartHomeAnswerModalActivity key={activity.activity_id} activity={activity} />
        ))}
        {status === 'loaded' && !activities.length && (
          <FriendlyWarningMessage title={t('vyx.admin.General.NoDataToDisplay')} />
        )}
      </div>
    </Modal>
  );
}

const BAR_HEIGHT = 48;
/**
 * Added once to the height of the bars, in pixels: three choices give 40 + 48 * 3 = 184px, so a
 * bar has the same room however many there are.
 */
const AXIS_HEIGHT = 40;

function ChartHomeAnswerModalActivity({ activity }: { activity: AnsweredActivity }) {
  const t = useTranslate();
  // Points to the whole section, so that PictureButton gets the title and the statement along with
  // the chart.
  const blockRef = useRef<HTMLElement>(null);
  // `choices` is sorted with the most chosen first. Labels and values are both mapped from it, so
  // a bar matches its label only while both keep this order.
  const { activity_type_id, statement, choices } = activity;
  return (
    <section ref={blockRef} className="ChartHomeAnswerModalActivity">
      <ActivityFormTitle activityTypeId={activity_type_id} />
      <HtmlContent html={statement} />
      {choices.length > 0 ? (
        <ChartFigure
          type="horizontalBar"
          isPercent
          height={`${AXIS_HEIGHT + BAR_HEIGHT * choices.length}px`}
          labelsAre={t('vyx.admin.ChartHomeAnswersModal.Choice')}
          labels={choices.map(({ alternative_text }) => plainText(alternative_text))}
          datasets={[
            {
              label: t('vyx.admin.ChartHomeAnswersModal.Share'),
              data: choices.map((choice) => choice.percentage_of_selected_alternative),
              meaning: MEANINGS.participation,
            },
          ]}
        />
      ) : (
        <MessageAlert type="gray">{t('vyx.admin.ChartHomeAnswersModal.NoChoices')}</MessageAlert>
      )}
      <PictureButton of={blockRef} customClass="ChartHomeAnswerModalActivity__download" />
    </section>
  );
}
