import { createSelector } from '@reduxjs/toolkit';
import { permissionEditorCommands } from '~/data/permissionEditorCommands';
import { selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

declare module '../store/entityBodies' {
  interface EntityBodies {
    userPermissions: ListBody<{ permissionId: string }>;
  }
}

export const selectUserPermissionIds = createSelector(
  [(state: StoreState) => selectResults(state, 'userPermissions')],
  (permissions) => permissions.map(({ permissionId }) => permissionId),
);

/** Whether the signed-in administrator may open an administration screen. */
export const checkUserPermission = (state: StoreState, editorCommand: string): boolean =>
  selectUserPermissionIds(state).some((id) =>
    (permissionEditorCommands[id] as readonly string[] | undefined)?.includes(editorCommand),
  );
