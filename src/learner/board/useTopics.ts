import { useParams } from 'react-router';
import { sameId } from '~/core/legacy';
import { useLoads } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { useTranslate } from '~/core/translation/translate';
import { selectUser } from '~/core/user/user';
import {
  loadWikiSubjects,
  loadWikiTypes,
  selectWikiSubjects,
  selectWikiTypes,
  type WikiSubject,
  type WikiType,
} from './questions';

/**
 * Language for types and subjects: Portuguese for people who have chosen none, undefined until the person's
 * record has loaded.
 */
function selectTopicLanguage(state: StoreState) {
  const { userId, languageId } = selectUser(state);
  return userId === undefined ? undefined : languageId || PT_BR;
}

/**
 * Loads the types and subjects of questions in the reader's language, and tells whether they have arrived.
 */
export function useTopicsLoad() {
  const { customerId } = useAppSelector(selectIdentity);
  const languageId = useAppSelector(selectTopicLanguage);
  const { status } = useLoads(
    languageId
      ? [
          { entity: 'wikiTypes', load: loadWikiTypes(customerId, languageId) },
          { entity: 'wikiSubjects', load: loadWikiSubjects(customerId, languageId) },
        ]
      : [],
  );
  return { hasArrived: Boolean(languageId) && status === 'loaded' };
}

/** Types and subjects offered in this environment. The first entry of each list is the list's name. */
export function useTopicOptions() {
  const t = useTranslate();
  const { competitionId } = useParams();
  const types = useAppSelector(selectWikiTypes);
  const subjects = useAppSelector(selectWikiSubjects);
  const isOfferedHere = ({ competition_id }: WikiType | WikiSubject) =>
    competition_id === null || sameId(competition_id, competitionId);
  return {
    types: [
      { value: '', label: t('vyx.admin.DirectChannel.Type') },
      ...types.filter(isOfferedHere).map(({ wiki_type_id, name }) => ({ value: wiki_type_id, label: name })),
    ],
    subjects: [
      { value: '', label: t('vyx.admin.DirectChannel.Subject') },
      ...subjects
        .filter(isOfferedHere)
        .map(({ wiki_subject_id, name }) => ({ value: wiki_subject_id, label: name })),
    ],
  };
}
