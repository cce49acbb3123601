/*
 * Shows the chosen template and a dialog to choose another, and hands the choice with a copy of
 * its content to the surrounding form through a callback. The list comes from the server, while
 * the content comes from modules that are imported when a template is clicked. Because that import
 * takes time, the awaited template is remembered, and a result that arrives after the dialog was
 * closed or another template was clicked is dropped. The component keeps no choice of its own:
 * what counts as selected follows from the id in the props.
 */
import { useRef, useState } from 'react';
import { tellFailure } from '~/core/requests/failureMessages';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { untilArrived } from '~/shell/loading/pageFiles';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { classNames } from '~/shell/ui/display/classNames';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../../kit/LoadFailed';
import { useScreenLoad } from '../../kit/useScreenLoads';
import './ActivitySelectTemplate.css';
import {
  type ActivityTemplate,
  builtInActivityTemplates,
  loadActivityTemplates,
  type TemplateContents,
} from './templates';

interface ActivitySelectTemplateProps<Type extends keyof TemplateContents> {
  /**
   * Picks both the list requested from the server and the group of content files, so the two
   * match.
   */
  activityTypeTemplates: Type;
  /** title of the dialog with the templates */
  templateTitleModal: string;
  /** id of the template that the activity was created from */
  selectedTemplate?: string | null;
  /** called with a copy of the template's content; undefined if the template is not built in */
  onChangeTemplate: (template: ActivityTemplate, content: TemplateContents[Type] | undefined) => void;
  /** whether the form holds other content; if so, people are asked before a template replaces it */
  hasOwnContent?: () => boolean;
  customClass?: string;
}

/** A button that opens a dialog with templates for an activity. */
export function ActivitySelectTemplate<Type extends keyof TemplateContents>(
  props: ActivitySelectTemplateProps<Type>,
) {
  const { activityTypeTemplates, selectedTemplate, onChangeTemplate } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const { status, error, loadAgain } = useScreenLoad(
    'activityTemplates',
    loadActivityTemplates(customerId, activityTypeTemplates),
  );
  const templates = useAppSelector((state) => selectResults(state, 'activityTemplates'));
  // Stays undefined while the list lacks the id, for example before it has loaded; the picture and
  // description are then left out.
  const selected = templates.find(({ templateId }) => templateId === selectedTemplate);
  const [isOpen, setIsOpen] = useState(false);
  /** the template whose content is loading */
  const [coming, setComing] = useState<ActivityTemplate>();
  // The same template as in `coming`, but in a ref: after an `await`, `choose` still sees the
  // state of its own render, whereas the ref gives the latest choice.
  const awaited = useRef<ActivityTemplate>(undefined);

  // Sets the ref and the state together, so that the check after loading and the spinner agree.
  // Calling it without a template means that nothing is awaited.
  function waitFor(template?: ActivityTemplate) {
    awaited.current = template;
    setComing(template);
  }
  // Clearing the awaited template makes a load that is still running end without effect.
  function close() {
    waitFor(undefined);
    setIsOpen(false);
  }

  // Runs directly from `choose`, or later as the confirmation of the alert. The dialog closes only
  // here or by a click outside, so it stays open if people don't confirm.
  function apply(template: ActivityTemplate, content: TemplateContents[Type] | undefined) {
    dispatch(trackAnalyticsEvent('Templates', `Template selecionado: ${template.description}`));
    onChangeTemplate(template, content);
    close();
  }
  function askToReplace(onConfirm: () => void) {
    const told = t('vyx.admin.ActivitySelectTemplate.ConfirmTemplateSelectedTextThree');
    const question = t('vyx.admin.ActivitySelectTemplate.ConfirmTemplateSelectedTextFour');
    dispatch(showAlert({ message: `${told} ${question}`, onConfirm }));
  }

  async function choose(template: ActivityTemplate) {
    // A second click on the template that is already loading must not start a second run.
    if (awaited.current === template) return;
    waitFor(template);
    try {
      // Undefined for a template that the server lists but this application has no content for.
      // `content` is then undefined too, so `apply` runs without the question about replacing.
      const file = builtInActivityTemplates[activityTypeTemplates][template.templateId];
      // An imported module is shared by all who import it. Without the copy, changes made to the
      // content in the form could show up the next time the template is chosen.
      const content = file && structuredClone((await untilArrived(file())).default);
      // People have closed the dialog or chosen another template meanwhile.
      if (awaited.current !== template) return;
      // Ends the wait before the question appears, so the spinner goes away and people who decline
      // can choose the same template again.
      waitFor(undefined);
      if (content && props.hasOwnContent?.()) askToReplace(() => apply(template, content));
      else apply(template, content);
    } catch (failure) {
      // A failure of a load that nobody waits for any more is not reported, and must not end the
      // wait for a newer one. For example, if A fails after B was clicked, B keeps its spinner.
      if (awaited.current !== template) return;
      waitFor(undefined);
      dispatch(tellFailure(failure, 'vyx.ui.loadfailed'));
    }
  }

  function renderTemplates() {
    if (status === 'loading') return <Spinner />;
    if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
    // `selected` was found in this same array, so comparing objects is enough to mark the pressed
    // button.
    return (
      <div className="ActivitySelectTemplateModal__Container">
        {templates.map((template) => (
          <button
            key={template.templateId}
            type="button"
            className="ActivitySelectTemplateModal__Item"
            aria-pressed={template === selected}
            aria-busy={template === coming}
            onClick={() => choose(template)}
          >
            <img className="ActivitySelectTemplateModal__Item--image" src={template.imageUrl} alt="" />
            <span className="ActivitySelectTemplateModal__Item--description">{template.description}</span>
            {template === coming && <Spinner />}
          </button>
        ))}
      </div>
    );
  }
  return (
    <div className={classNames('ActivitySelectTemplate__Container', props.customClass)}>
      <span className="ActivitySelectTemplate__Container--title">
        {t('vyx.admin.ActivitySelectTemplate.SelectTemplate')}
      </span>
      <div className="ActivitySelectTemplate__MediaContainer">
        {selected && (
          <>
            <div className="ActivitySelectTemplate__MediaContainer--box">
              <img src={selected.imageUrl} alt="" />
            </div>
            <span className="ActivitySelectTemplate__MediaContainer--selectedTemplate">
              {selected.description}
            </span>
          </>
        )}
        <Button size="tiny" look="outlined" clickHandler={() => setIsOpen(true)}>
          {t('vyx.admin.ActivitySelectTemplate.SelectButton')}
        </Button>
      </div>
      {isOpen && (
        <Modal
          title={props.templateTitleModal}
          medium
          customClass="ActivitySelectTemplateModal"
          onClickOutside={close}
        >
          <MessageAlert>
            <p className="ActivitySelectTemplateModal__MessageAlert">
              {t('vyx.admin.ActivitySelectTemplate.ConfirmTemplateSelectedTextOne')}
            </p>
            <p className="ActivitySelectTemplateModal__MessageAlert">
              {t('vyx.admin.ActivitySelectTemplate.ConfirmTemplateSelectedTextTwo')}
            </p>
          </MessageAlert>
          {renderTemplates()}
        </Modal>
      )}
    </div>
  );
}
