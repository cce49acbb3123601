import { defineLoad } from '~/core/requests/defineLoad';
import { clearEntity, selectEntity } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

/** People who see a question and its answer. */
export const VISIBILITY = { ASKER: 2, ALL: 3 } as const;
export type Visibility = (typeof VISIBILITY)[keyof typeof VISIBILITY];

export const SITUATION = { PENDING: 1, ANSWERED: 2 } as const;

export interface BoardAuthor {
  user_id: number;
  name: string;
  /** 1 for an administrator. */
  profile_adm_id: number;
}

/** A question with the service's field names. Files are addresses joined by "|". */
export interface WikiQuestion {
  wiki_id: number;
  question: string;
  type_id: number;
  subject_id: number;
  situation: number;
  status_id: Visibility;
  competition_id: number | null;
  file?: string | null;
  /** Null until the question is answered. */
  answer: string | null;
  file_answer?: string | null;
  /** Null if the person has been deleted. */
  user_question: { name: string; email: string | null; groups: { name: string }[] } | null;
  user_answer?: BoardAuthor | null;
  registration_date: string;
  last_update_date: string;
  wiki_comments?: WikiComment[];
}

export interface WikiComment {
  wiki_comment_id: number;
  wiki_id: number;
  /** Id of the comment to which this one replies; null for a comment on the answer. */
  parent_id: number | null;
  comment: string;
  /** False for a deleted comment. */
  status: boolean;
  file_comment?: string | null;
  user_comment_id: number;
  user_comment: BoardAuthor | null;
  last_update_date: string;
}

interface Topic {
  name: string;
  /** Id of the environment that offers this type or subject; null for all environments. */
  competition_id: number | null;
}
export interface WikiType extends Topic {
  wiki_type_id: number;
}
export interface WikiSubject extends Topic {
  wiki_subject_id: number;
}

/** A list from the service, which calls some of its lists `result` instead of `results`. */
interface Rows<Row> extends ListBody<Row> {
  result?: Row[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    wiki: Rows<WikiQuestion>;
    wikiTypes: Rows<WikiType>;
    wikiSubjects: Rows<WikiSubject>;
  }
}

/** Filters of the board. Choices are ids; an empty text means no filter. */
export interface BoardFilters {
  typeId: string;
  subjectId: string;
  situation: string;
  keyWord: string;
  displayOnlyUserWikis: boolean;
}

interface BoardPlace {
  customerId: Id;
  userId: Id;
  competitionId: Id;
  /** Whether the environment shows only its own questions. */
  postsByCompetition: boolean;
}

export const PAGE_SIZE = 10;

/** Loads a page of questions. The service counts pages from 1 and calls this number `skip`. */
export const loadWikis = defineLoad({
  entity: 'wiki',
  request: ({ customerId, ...place }: BoardPlace, page: number, filters: BoardFilters) => ({
    url: `/${customerId}/wikis`,
    params: { ...place, ...filters, skip: page, take: PAGE_SIZE },
    shouldCamelizeKeys: false,
    // The board shows failures itself.
    disableErrorMessage: true,
  }),
});
export const clearWikis = () => clearEntity('wiki');

/** Loads the types of questions. Repeated until it succeeds, because every question needs a type. */
export const loadWikiTypes = defineLoad({
  entity: 'wikiTypes',
  request: (customerId: Id, languageId?: string) => ({
    url: `/${customerId}/wikiTypes`,
    params: { languageId },
    shouldCamelizeKeys: false,
    isPersistent: true,
  }),
});

export const loadWikiSubjects = defineLoad({
  entity: 'wikiSubjects',
  request: (customerId: Id, languageId?: string) => ({
    url: `/${customerId}/wikiSubjects`,
    params: { languageId },
    shouldCamelizeKeys: false,
    isPersistent: true,
  }),
});

const NONE: never[] = [];
const rowsOf = <Row>({ results, result }: Rows<Row>): Row[] => result ?? results ?? NONE;

export const selectWikis = (state: StoreState) => rowsOf(selectEntity(state, 'wiki'));
export const selectWikisCount = (state: StoreState) => selectEntity(state, 'wiki').count ?? 0;
export const selectWikiTypes = (state: StoreState) => rowsOf(selectEntity(state, 'wikiTypes'));
export const selectWikiSubjects = (state: StoreState) => rowsOf(selectEntity(state, 'wikiSubjects'));
