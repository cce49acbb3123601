import { createContext } from 'react';

export interface Likes {
  count: number;
  isLiked: boolean;
}

/** What is known of the comments that have been in sight, by the address of their likes. */
export const KnownLikes = createContext(new Map<string, Likes>());
