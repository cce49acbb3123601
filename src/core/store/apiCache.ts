import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

interface ApiCacheEntry {
  key: string;
  response: unknown;
}

/** Answers that one visit asks for once: the first answer of a key stays until the cache is cleared. */
const apiCacheSlice = createSlice({
  name: 'apiCache',
  initialState: { cache: [] as ApiCacheEntry[] },
  reducers: {
    addApiCacheEntry(state, { payload }: PayloadAction<Partial<ApiCacheEntry>>) {
      const { key = '', response = {} } = payload;
      if (!state.cache.some((entry) => entry.key === key)) state.cache.push({ key, response });
    },
    clearApiCache: () => ({ cache: [] }),
  },
});

export const { addApiCacheEntry, clearApiCache } = apiCacheSlice.actions;
export const apiCacheReducer = apiCacheSlice.reducer;
