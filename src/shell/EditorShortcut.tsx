import { Suspense } from 'react';
import { useAppSelector } from '~/core/store/store';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { EditorShortcuts } from './adminParts';
import { LoadErrorBoundary } from './LoadErrorBoundary';
import type { EditorParams } from './useEditorRoute';

/** Where on learners' pages administrators find a way to what edits it. */
export type ShortcutPlace =
  | 'ownEnvironments'
  | 'skills'
  | 'people'
  | 'achievements'
  | 'user'
  | 'environment'
  | 'track'
  | 'trackMenu'
  | 'galleryTrack'
  | 'round'
  | 'activity'
  | 'materials'
  | 'environmentAchievements'
  | 'store'
  | 'directChannel'
  | 'groups'
  | 'customRankings'
  | 'blog'
  | 'blogPost'
  | `menu:${string}`;

export interface EditorShortcutProps {
  place: ShortcutPlace;
  /** what the page knows of the place; each screen is told what it reads */
  facts: EditorParams;
}

/** Ways into the administration beside what they edit, for administrators who have switched it on. */
export function EditorShortcut(props: EditorShortcutProps) {
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  if (!isEditing) return null;
  return (
    <LoadErrorBoundary visit="" instead={null}>
      <Suspense fallback={null}>
        <EditorShortcuts {...props} />
      </Suspense>
    </LoadErrorBoundary>
  );
}
