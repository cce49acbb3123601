import { createContext } from 'react';

export interface Likes {
  count: number;
  isLiked: boolean;
}

/**
 * Likes that have already loaded, by the address of their request. Long lists remove comments and draw them
 * again while people scroll.
 */
export const KnownLikes = createContext(new Map<string, Likes>());
