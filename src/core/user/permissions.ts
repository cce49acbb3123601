/*
 * Answers permission questions from the list of permissions in the store. Both checks go through
 * one selector that reduces the entries to their ids: one looks for a given id, the other lets
 * `isNamedByOne` compare the ids with a screen's command.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { EditorCommand } from '~/data/editorCommands';
import type { PermissionId } from '~/data/permissionEditorCommands';
import { isNamedByOne } from '~/data/screenRights';
import { selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

declare module '../store/entityBodies' {
  interface EntityBodies {
    userPermissions: ListBody<{ permissionId: string }>;
  }
}

/**
 * Memoized, so the same array comes back until the stored list changes; a plain `map` would build
 * a new one on each call.
 */
export const selectUserPermissionIds = createSelector(
  [(state: StoreState) => selectResults(state, 'userPermissions')],
  (permissions) => permissions.map(({ permissionId }) => permissionId),
);

export const hasPermission = (state: StoreState, id: PermissionId): boolean =>
  selectUserPermissionIds(state).includes(id);

/** Whether the signed-in administrator has a permission for this screen. */
export const checkUserPermission = (state: StoreState, editorCommand: EditorCommand): boolean =>
  isNamedByOne(selectUserPermissionIds(state), editorCommand);
