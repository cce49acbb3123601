/*
 * Turns two instance settings into upload limits and checks files against them. The limits come
 * from the store through a selector, and the caller passes them on to the size check; the
 * extension check needs no store.
 */
import { createSelector } from '@reduxjs/toolkit';
import { type InstanceSetting, selectInstanceSetting } from '../settings';
import type { StoreState } from '../store/store';
import { isAcceptedFile } from './acceptedFiles';

/** The largest allowed uploads in megabytes; null for no limit. */
export interface SizeLimits {
  image: number | null;
  file: number | null;
}

/**
 * A setting that is missing, disabled, zero, negative or not numeric gives null, so a limit of 0
 * never blocks every upload.
 */
const limitOf = (setting: InstanceSetting | null) =>
  setting?.enabled && Number(setting.value) > 0 ? Number(setting.value) : null;

export const selectSizeLimits = createSelector(
  [
    (state: StoreState) => selectInstanceSetting(state, 'maximum_file_size_image'),
    (state: StoreState) => selectInstanceSetting(state, 'maximum_file_size'),
  ],
  (image, file): SizeLimits => ({ image: limitOf(image), file: limitOf(file) }),
);

const MEGABYTE = 1024 * 1024;

/** The limit that a file exceeds, in megabytes, if any. */
export function exceededLimit(file: Blob, limits: SizeLimits): number | null {
  // An image without a limit of its own doesn't fall back to the file limit.
  const limit = file.type.startsWith('image/') ? limits.image : limits.file;
  // Rounds to two decimals, so 2.004 MB still fits a limit of 2.
  const size = Math.round((file.size / MEGABYTE) * 100) / 100;
  return limit !== null && size > limit ? limit : null;
}

/**
 * An absent or empty list accepts every file.
 */
export const isAccepted = (fileName: string, extensions?: readonly string[]) =>
  !extensions?.length || isAcceptedFile(fileName, extensions);
