import { query } from '~/core/requests/queries';

/** Results of a web search. Any part may be missing. */
export interface RobotSearchResult {
  knowledge_graph?: { description?: string | null };
  related_questions?: { question?: string | null }[];
  organic_results?: { title?: string | null; snippet?: string | null; link?: string | null }[];
  inline_videos?: { link?: string | null; title?: string | null }[];
  images_results?: { original?: string | null }[];
}

export type RobotSearchType = 'text' | 'images';

/** Searches the web through the assistant's service. */
export const searchRobotAi = (customerId: string, searchTerm: string, searchType: RobotSearchType) => {
  const asked = { searchTerm, searchType };
  return query<RobotSearchResult>(
    { url: `/${customerId}/robot/ai`, method: 'post', params: asked, data: asked, writes: false },
    { silent: true },
  );
};
