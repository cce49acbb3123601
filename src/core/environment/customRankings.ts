import { defineLoad } from '../requests/defineLoad';
import { copyOf } from '../store/entities';

type Id = string | number;

/** A ranking that the company has defined itself. */
export interface CustomGroupRanking {
  custom_group_ranking_id: number;
  name: string;
  ranking_type: 'user' | 'group';
  competition_id: number;
  display_top_users_on_ranking: number | null;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    customGroupRankings: ListBody<CustomGroupRanking>;
    customGroupRankings__inEditor: ListBody<CustomGroupRanking>;
  }
}

interface RankingFilter {
  /** id of the environment whose rankings are loaded; by default, those of all environments */
  competitionId?: Id;
  search?: string;
  rankingType?: CustomGroupRanking['ranking_type'];
}

export const loadCustomGroupRankings = defineLoad({
  request: (customerId: Id, filter: RankingFilter = {}, inEditor?: boolean) => ({
    name: copyOf('customGroupRankings', inEditor),
    url: `/${customerId}/customGroupRankings`,
    params: { ...filter },
    shouldCamelizeKeys: false,
  }),
});
