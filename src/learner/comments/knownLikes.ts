import { createContext } from 'react';

export interface Likes {
  count: number;
  isLiked: boolean;
}

/**
 * Likes of comments that have been visible, by address. Long lists remove and redraw comments while people
 * scroll.
 */
export const KnownLikes = createContext(new Map<string, Likes>());
