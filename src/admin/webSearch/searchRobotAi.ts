import { query } from '~/core/http/queries';

/** What a search of the web has found; any part may be missing. */
export interface RobotSearchResult {
  knowledge_graph?: { description?: string | null };
  related_questions?: { question?: string | null }[];
  organic_results?: { title?: string | null; snippet?: string | null; link?: string | null }[];
  inline_videos?: { link?: string | null; title?: string | null }[];
  images_results?: { original?: string | null }[];
}

export type RobotSearchType = 'text' | 'images';

/** Has the assistant search the web. It changes nothing, so it may be asked again. */
export const searchRobotAi = (customerId: string, searchTerm: string, searchType: RobotSearchType) => {
  const asked = { searchTerm, searchType };
  return query<RobotSearchResult>(
    { url: `/${customerId}/robot/ai`, method: 'post', params: asked, data: asked, writes: false },
    { silent: true },
  );
};
