/*
 * Lets the administrator pick an environment, switch two of its settings and edit the topics of
 * both kinds. The environment filters the topics in the two panels, and the chosen topic of each
 * panel is kept here. Both panels write to the same form field, `recipients`, so that one Confirm
 * saves the edits of types and subjects together.
 */
import { useState } from 'react';
import { useController } from 'react-hook-form';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { RecordSelect } from '../kit/choices/RecordSelect';
import { useEditorAddress } from '../kit/editors/useEditorAddress';
import { useEntryState } from '../kit/host/useEntryState';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoads } from '../kit/useScreenLoads';
import { SettingToggle } from '../settings/SettingToggle';
import { TopicPanel } from './TopicPanel';
import { loadTopics, type TypedRecipients } from './topics';
import './WikiFormConfig.css';

export interface BoardValues {
  recipients: TypedRecipients[];
}

/**
 * 0 is no topic's id here but the value of the select's first option.
 */
const NOTHING_CHOSEN = { type: 0, subject: 0 };

/** The topics of one environment's question board, or of all boards, with the recipients of notifications. */
export function WikiFormConfig() {
  const t = useTranslate();
  const { address } = useEditorAddress();
  const { customerId } = useAppSelector(selectIdentity);
  const [chosenEnvironment, chooseEnvironment] = useEntryState<number>('boardEnvironment');
  // A picked environment wins over the address, even when it is 0 for all, since `??` passes over
  // null and undefined only. Before a pick, an address with competitionId 201 gives 201, and one
  // without it gives 0.
  const competitionId = chosenEnvironment ?? Number(address.competitionId ?? 0);
  const [chosen, choose] = useState(NOTHING_CHOSEN);
  // The edits live in the form and not in a panel, so they outlast a change of topic or
  // environment and the time in which the panels are replaced by the spinner.
  const { field } = useController<BoardValues, 'recipients'>({ name: 'recipients' });
  // The entity names repeat the store keys that `loadTopics` derives from the kind, so a change in
  // one place needs the same change in the other.
  const { status, error, loadAgain } = useScreenLoads([
    { entity: 'wikiTypes__inEditor', load: loadTopics(customerId, 'type') },
    { entity: 'wikiSubjects__inEditor', load: loadTopics(customerId, 'subject') },
  ]);

  const toggle = { competitionId, orientation: 'left' };
  const panel = {
    competitionId,
    // Clears the choice in both panels, not just in the one whose topic was deleted. The
    // recipients typed for other topics stay in the form.
    onRemoved: () => choose(NOTHING_CHOSEN),
    changed: field.value,
    onChange: field.onChange,
  };
  // The toggles belong to a single environment and are left out at 0. Each `onChoose` updates from
  // the former state, so choosing a type keeps the chosen subject.
  return (
    <div className="WikiFormConfig">
      <RecordSelect
        of="competitionId"
        id="filter_competition"
        label={t('vyx.admin.WikiFormConfig.Competition')}
        none="vyx.admin.WikiFormConfig.All"
        value={competitionId}
        disabled={Boolean(address.filterDisabled)}
        onChange={(value) => {
          // The chosen topics may not be listed for the new environment, so both selects return to
          // 0. Typed recipients are kept.
          choose(NOTHING_CHOSEN);
          chooseEnvironment(Number(value ?? 0));
        }}
      />
      {competitionId > 0 && (
        <div>
          <SettingToggle
            {...toggle}
            settingName="enable_direct_channel"
            label={t('vyx.admin.WikiFormConfig.EnableDirectChannelOnThisEnvironment')}
            help={t('vyx.admin.WikiFormConfig.EnableDirectChannelOnThisEnvironmentHelp')}
          />
          <SettingToggle
            {...toggle}
            settingName="enable_posts_by_competition_on_direct_channel"
            label={t('vyx.admin.WikiFormConfig.EnablePostsByCompetitionOnDirectChannel')}
            help={t('vyx.admin.WikiFormConfig.EnablePostsByCompetitionOnDirectChannelHelp')}
          />
        </div>
      )}
      {status === 'loading' && <Spinner />}
      {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
      {status === 'loaded' && (
        <>
          <TopicPanel
            {...panel}
            kind="type"
            label={t('vyx.admin.WikiFormConfig.LblSentMessageWithType')}
            chosenId={chosen.type}
            onChoose={(type) => choose((others) => ({ ...others, type }))}
          />
          <TopicPanel
            {...panel}
            kind="subject"
            label={t('vyx.admin.WikiFormConfig.LblSentMessageWithSubject')}
            chosenId={chosen.subject}
            onChoose={(subject) => choose((others) => ({ ...others, subject }))}
          />
        </>
      )}
    </div>
  );
}
