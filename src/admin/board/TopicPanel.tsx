/*
 * Renders a picker for one kind of topic, with controls to add and delete, and the recipients of
 * the chosen topic below it. Additions and deletions go to the service at once, while typed
 * addresses only travel up through `onChange` as entries of `changed`. The panel holds neither the
 * choice nor the edits itself: both come from the parent, and the topics come from the store. The
 * parent must therefore load the topics first and pass back what the callbacks report.
 */
import { isEqual } from 'es-toolkit';
import { useId } from 'react';
import { logFailure } from '~/core/log';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { NamedPart } from '~/shell/ui/display/PartName';
import { Select } from '~/shell/ui/inputs/Select';
import { AddOrRemove } from '../kit/choices/AddOrRemove';
import { askAbout } from '../kit/list/askAbout';
import { Recipients } from './Recipients';
import {
  addTopic,
  emailsOf,
  idOf,
  removeTopic,
  selectTopics,
  type TopicKind,
  type TypedRecipients,
} from './topics';

interface TopicPanelProps {
  kind: TopicKind;
  label: string;
  /** 0 for all environments */
  competitionId: number;
  /** id of the topic whose recipients are shown; 0 for none */
  chosenId: number;
  onChoose: (id: number) => void;
  /** called after a topic was deleted */
  onRemoved: () => void;
  /** edited lists of recipients that are not saved yet */
  changed: TypedRecipients[];
  onChange: (changed: TypedRecipients[]) => void;
}

/**
 * Lists the question board's types or subjects, and the e-mail addresses that are notified of questions about
 * the chosen one.
 */
export function TopicPanel(props: TopicPanelProps) {
  const { kind, label, competitionId, chosenId, onChoose, onRemoved, changed, onChange } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const headingId = useId();
  // Environment 0 lets all topics through. For environment 201, topics with `competition_id` 201
  // or null pass, and one with 305 is hidden.
  const topics = useAppSelector((state) => selectTopics(state, kind)).filter(
    ({ competition_id }) => !competitionId || !competition_id || competition_id === competitionId,
  );
  const chosen = topics.find((topic) => idOf(topic, kind) === chosenId);
  // The kind is compared too, because `changed` holds the edits of both panels and a type may have
  // the same id as a subject.
  const isChosen = (one: TypedRecipients) => one.kind === kind && one.id === chosenId;
  const own = changed.find(isChosen);
  const others = changed.filter((one) => !isChosen(one));

  function type(typed: string[]) {
    if (!chosen) return;
    // The first edit records the stored addresses and later edits keep them, even if the topics
    // are loaded again in between. The merge on saving needs this list to tell what the user added
    // or removed.
    const stored = own?.stored ?? emailsOf(chosen);
    // Typing back to the stored list drops the entry, so there is nothing left to save for it. An
    // added empty line still counts as a change: [''] differs from [].
    onChange(isEqual(typed, stored) ? others : [...others, { kind, id: chosenId, stored, typed }]);
  }
  async function add(name: string) {
    // 0 becomes null, which is how a topic for all environments is stored.
    const id = await dispatch(addTopic(kind, name, competitionId || null));
    if (id) onChoose(id);
  }
  async function remove() {
    if (!chosen) return;
    try {
      await dispatch(removeTopic(kind, chosen));
      // Runs only after the deletion succeeded. If it fails, the choice and the typed recipients
      // stay.
      onChange(others);
      onRemoved();
    } catch (error) {
      logFailure(error);
    }
  }
  const askToRemove = () =>
    dispatch(
      askAbout('vyx.admin.WikiFormConfig.MessageAlertRemove', { count: 1, name: chosen?.name }, remove),
    );

  // The key on `Recipients` mounts it anew for another topic, so the lines it remembers from blur
  // don't carry over.
  return (
    <section className="WikiFormConfig__topics" aria-labelledby={headingId}>
      <h2 id={headingId} className="text-md">
        {label}
      </h2>
      <NamedPart name={label}>
        <div className="WikiFormConfig__choice">
          <Select
            id={kind}
            ariaLabel={label}
            value={chosen ? chosenId : 0}
            options={[
              { value: 0, label: t('vyx.admin.all.Select') },
              ...topics.map((topic) => ({ value: idOf(topic, kind), label: topic.name })),
            ]}
            onChange={({ target }) => onChoose(Number(target.value))}
          />
          <AddOrRemove
            newName={t('vyx.admin.WikiFormConfig.NewItem')}
            onAdd={add}
            onRemove={chosen && askToRemove}
          />
        </div>
      </NamedPart>
      {chosen && <Recipients key={chosenId} emails={own?.typed ?? emailsOf(chosen)} onChange={type} />}
    </section>
  );
}
