/*
 * Shows a message that topics are missing and, for people who may create them, a button that turns
 * editor mode on and then opens the 'wiki/edit' screen for the competition in the route.
 */
import { useParams } from 'react-router';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { selectCanSeeEditorMode, turnEditorModeOn } from '~/core/user/editorMode';
import { selectUserPermissionIds } from '~/core/user/permissions';
import { mayOpen } from '~/data/screenRights';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';

/**
 * Tells that the company has no types or subjects of questions yet, with a link for administrators to create
 * them.
 */
export function NoTopics() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  const { competitionId } = useParams();
  // Both conditions are needed: access to editor mode and the right to open that screen. If either
  // is missing, the message stands without a button.
  const maySetUp = useAppSelector(
    (state) => selectCanSeeEditorMode(state) && mayOpen(selectUserPermissionIds(state), 'wiki/edit'),
  );

  function setUp() {
    dispatch(turnEditorModeOn());
    openEditor('wiki/edit', { competitionId });
  }
  return (
    <MessageAlert>
      {t('vyx.board.notopics')}{' '}
      {maySetUp && (
        <Button look="plain" size="small" clickHandler={setUp}>
          {t('vyx.board.settopics')}
        </Button>
      )}
    </MessageAlert>
  );
}
