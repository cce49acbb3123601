/** Page size for requests that need the whole list. */
export const MAX_TAKE = 99999;
