/*
 * Lets an administrator choose a template, look at its content and copy it for the company. The
 * chosen id drives a request for the template's details, and the import button stays disabled
 * until there are details to show. The copy then uses that same id, asks for the user's
 * competitions to be reloaded and puts the list of environments in place of this editor. Which
 * templates are on offer depends on the company's own environments and on the list screen in use.
 */
import { useState } from 'react';
import { useLocation } from 'react-router';
import { logFailure } from '~/core/log';
import { reloadData } from '~/core/requests/reload';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Select } from '~/shell/ui/inputs/Select';
import { useEditorHost } from '../../kit/host/editorHost';
import { LoadFailed } from '../../kit/LoadFailed';
import { useScreenLoad } from '../../kit/useScreenLoads';
import { screenInUse } from '../../screensV2';
import { loadCompetitions, selectCompetitionRows } from '../environments';
import './CompetitionAddTemplateForm.css';
import { TemplatePreview } from './TemplatePreview';
import { copyCompetitionTemplate, loadCompetitionDuplicateDetailsAsync, offeredTemplates } from './templates';

/** Copies an environment from a template with all its content, after showing a preview. */
export default function CompetitionAddTemplateForm() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { pathname } = useLocation();
  const { openInstead } = useEditorHost();
  const { customerId } = useAppSelector(selectIdentity);
  // The company's environments must be there before the choice is shown: offeredTemplates compares
  // their ids with those of the templates, and without them a company could be offered a template
  // that it made itself.
  const loading = useScreenLoad('competitions', loadCompetitions(customerId));
  // This command has two uses: it decides whether the two extra templates are offered, and it
  // names the list that opens after the copy.
  const list = useAppSelector((state) => screenInUse(state, 'competition/all'));
  const templates = offeredTemplates(list, useAppSelector(selectCompetitionRows));
  // 0 means that nothing is chosen. It is the value of the "Select" option, and because it is
  // falsy no details are requested for it.
  const [selectedId, setSelectedId] = useState(0);
  const requested = useRequest(
    selectedId ? loadCompetitionDuplicateDetailsAsync(customerId, selectedId) : undefined,
  );
  const details = requested.data?.result;
  const [importing, setImporting] = useState(false);

  async function copy() {
    // From here on the spinner replaces the whole form, so the button cannot be pressed again
    // while the copy runs.
    setImporting(true);
    try {
      // The steps below must wait for the copy. If it fails, they are skipped, and the form comes
      // back with the same template still chosen.
      await dispatch(copyCompetitionTemplate(customerId, selectedId));
      dispatch(reloadData('userCompetitions'));
      // The path stays as it is; the query added to it selects the list.
      openInstead(pathname + editorQuery(list));
    } catch (error) {
      logFailure(error);
    } finally {
      setImporting(false);
    }
  }

  if (importing || loading.status === 'loading') return <Spinner showWaitingMessages={importing} />;
  if (loading.status === 'failed') return <LoadFailed error={loading.error} onRetry={loading.loadAgain} />;
  // This check has to follow those for loading and failure, because the list is not yet filtered
  // by the company's own environments before the load succeeds.
  if (templates.length === 0)
    return <FriendlyWarningMessage title={t('vyx.admin.CompetitionAddTemplateForm.AllImported')} />;
  return (
    <div className="CompetitionAddTemplateForm__container">
      <div className="CompetitionAddTemplateForm__choice">
        <Select
          id="template_competition"
          label={t('vyx.admin.CompetitionAddTemplateForm.TemplateCompetitionLabel')}
          options={[{ value: 0, label: t('vyx.admin.all.Select') }, ...templates]}
          value={selectedId}
          onChange={({ target }) => setSelectedId(Number(target.value))}
        />
        <Button
          customClass="CompetitionAddTemplateForm__submitButton"
          size="small"
          disabled={!details}
          clickHandler={copy}
        >
          {t('vyx.admin.CompetitionAddTemplateForm.Import')}
        </Button>
      </div>
      {requested.status === 'loading' && <Spinner />}
      {requested.status === 'failed' && <LoadFailed error={requested.error} onRetry={requested.loadAgain} />}
      {details && (
        <div className="CompetitionAddTemplateForm__BodyDetailsContainer">
          <section className="CompetitionAddTemplateForm__Section__Tumbnail">
            {details.competition_thumbnail && <img src={details.competition_thumbnail} alt="" />}
            <h2>{details.competition_name}</h2>
            <p>{details.competition_description}</p>
          </section>
          <section className="CompetitionAddTemplateForm__Section__Details">
            <TemplatePreview tracks={details.tracks} />
          </section>
        </div>
      )}
    </div>
  );
}
