import { Suspense } from 'react';
import { useAppSelector } from '~/core/store/store';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { EditorShortcuts } from './adminParts';
import { LoadErrorBoundary } from './loading/LoadErrorBoundary';
import type { EditorParams } from './routes/useEditorRoute';

/** Places on learners' pages in which administrators find links to editors. */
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
  /** editor parameters that the page knows; each editor takes those it needs */
  facts: EditorParams;
}

/**
 * Links to the editors of the records that a page shows, for administrators who have switched on the
 * administration.
 */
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
