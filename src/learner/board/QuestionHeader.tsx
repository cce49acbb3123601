/*
 * Shows the facts about a question as three lists of icons with text. Each list is built from
 * `Fact` entries, and an entry without text is skipped, so a missing asker or a topic that is not
 * found needs no separate handling in the markup. The question holds only the ids of its type and
 * subject; their names are looked up in the store.
 */
import type { ReactNode } from 'react';
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { sameId } from '~/core/legacy';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import './QuestionHeader.css';
import { SITUATION, selectWikiSubjects, selectWikiTypes, VISIBILITY, type WikiQuestion } from './questions';

const BLOCK = 'DirectChannelQuestionHeader';

/** The environment's name, shown only if each environment has its own questions. */
const selectEnvironmentName = (state: StoreState) =>
  selectCompetitionSettingEnabled(state, 'enable_posts_by_competition_on_direct_channel') &&
  selectUserCompetition(state).name;

/**
 * `icon` also serves as the React key, so it must be unique within its group. The first icon of a
 * group is the key of the whole group and must differ from the first icons of the others.
 */
interface Fact {
  icon: string;
  /**
   * A value such as undefined or false leaves out the whole entry, including its icon.
   */
  text: ReactNode;
}

/** Shows who asked, when, which kind of question, and who may read it. */
export function QuestionHeader({ question }: { question: WikiQuestion }) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const types = useAppSelector(selectWikiTypes);
  const subjects = useAppSelector(selectWikiSubjects);
  // False while the setting is off, which removes the entry from the last group.
  const environment = useAppSelector(selectEnvironmentName);
  const { user_question: asker, status_id, situation } = question;
  // Decides both the class and the label of the situation. Any value other than SITUATION.PENDING
  // is shown as answered, with a class that ends in `__situation--answered`.
  const isPending = situation === SITUATION.PENDING;

  const groups: Fact[][] = [
    [
      { icon: 'user', text: asker && <strong>{asker.name}</strong> },
      { icon: 'envelope', text: asker?.email },
      status_id === VISIBILITY.ASKER
        ? { icon: 'low-vision', text: t('vyx.admin.DirectChannel.JustForTheUser') }
        : { icon: 'eye', text: t('vyx.admin.DirectChannel.ForAll') },
    ],
    [
      {
        icon: 'info-circle',
        text: subjects.find(({ wiki_subject_id }) => sameId(wiki_subject_id, question.subject_id))?.name,
      },
      { icon: 'list', text: types.find(({ wiki_type_id }) => sameId(wiki_type_id, question.type_id))?.name },
      {
        icon: 'edit',
        text: (
          <span className={`${BLOCK}__situation${isPending ? '' : '--answered'}`}>
            {t(`vyx.admin.DirectChannel.${isPending ? 'Pending' : 'Answered'}`)}
          </span>
        ),
      },
    ],
    [
      { icon: 'user-friends', text: environment },
      { icon: 'calendar', text: formatDate(question.registration_date) },
      { icon: 'id-card', text: question.wiki_id },
    ],
  ];
  return (
    <header className={BLOCK}>
      <div className={`${BLOCK}__CardHeaderRow`}>
        {groups.map((facts) => (
          <ul key={facts[0]?.icon} className={`${BLOCK}__CardAreaHeader`}>
            {facts.map(
              ({ icon, text }) =>
                text && (
                  <li key={icon} className={`${BLOCK}__CardAreaHeaderItem`}>
                    <Icon name={icon} />
                    {text}
                  </li>
                ),
            )}
          </ul>
        ))}
      </div>
    </header>
  );
}
