import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { clearEntity, selectResult, selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { selectTextLanguage } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';

type Id = string | number;

/** A post in a list. */
export interface BlogPost {
  postId: number;
  competitionId: number;
  title: string;
  /** Address of the cover picture. */
  image?: string | null;
  /** HTML; missing in posts that only have pictures. */
  post?: string | null;
  user?: { name: string };
  registrationDate: string;
  totalOfComments: number;
}

/** A post with its whole text. */
interface BlogPostRecord {
  title: string;
  /** Address of the cover picture. */
  image?: string | null;
  /** HTML; missing in posts that only have pictures. */
  post?: string | null;
  user?: { name: string };
  registration_date: string;
  enable_post_comments: boolean;
}

interface BlogCategory {
  id: number;
  languages: { languageId: string; text: string }[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    blogPostsByUser: ListBody<BlogPost>;
    blogPostByUser: ResultBody<BlogPostRecord>;
    blogPostCategories: ListBody<BlogCategory>;
  }
}

/** Loads the posts that a person may read. A new category or search empties the list first. */
export const loadBlogPostsByUser = defineLoad({
  entity: 'blogPostsByUser',
  request: (customerId: Id, userId: Id, keyword?: string, category?: string, skip = 0, take = MAX_TAKE) => ({
    url: `/${customerId}/blog/posts/postsByUser/${userId}`,
    params: { skip, take, keyword: keyword || undefined, category: category || undefined },
    disableErrorMessage: true,
  }),
  clearFirst: true,
});

export const clearBlogPostsByUser = () => clearEntity('blogPostsByUser');
export const selectBlogPostsByUser = (state: StoreState) => selectResults(state, 'blogPostsByUser');

export const loadBlogPostByUser = defineLoad({
  entity: 'blogPostByUser',
  request: (customerId: Id, competitionId: Id, postId: Id) => ({
    url: `/${customerId}/blog/posts/${postId}`,
    params: { competitionId },
    shouldCamelizeKeys: false,
    disableErrorMessage: true,
  }),
  clearFirst: true,
});

export const clearBlogPostByUser = () => clearEntity('blogPostByUser');
export const selectBlogPostByUser = (state: StoreState) => selectResult(state, 'blogPostByUser');

/**
 * Loads the categories. A failed load is repeated without a notice, because posts can be read without
 * categories.
 */
export const loadBlogPostCategoriesByUser = defineLoad({
  entity: 'blogPostCategories',
  request: (customerId: Id, userId: Id) => ({
    url: `/${customerId}/blog/categories/categoriesByUser/${userId}`,
    isPersistent: true,
  }),
});

/** Categories with their names in the reader's language, or with their ids if there is no such name. */
export const selectBlogPostCategories = createSelector(
  [(state: StoreState) => selectResults(state, 'blogPostCategories'), selectTextLanguage],
  (categories, language) =>
    categories.map(({ id, languages }) => ({
      id: String(id),
      name: languages.find(({ languageId }) => languageId === language)?.text || String(id),
    })),
);
