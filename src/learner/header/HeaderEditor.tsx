/*
 * Offers a toggle for the editor mode, whose state lives in the store and not in this component.
 * Other components that read the same selector therefore follow the button.
 */
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { selectCanSeeEditorMode, selectIsEditorModeEnabled, toggleEditorMode } from '~/core/user/editorMode';
import { Icon } from '~/shell/ui/display/Icon';

/**
 * Button that shows or hides the administration's buttons on learners' pages, for people who may use them.
 */
export function HeaderEditor() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const isOffered = useAppSelector(selectCanSeeEditorMode);
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  if (!isOffered) return null;
  // The name stays the same in both states; aria-pressed tells assistive technology whether the
  // mode is on.
  const label = t('vyx.ui.ActivateAdministrativeArea');
  return (
    <div className="HeaderEditor">
      <button
        type="button"
        className="HeaderNotification__button"
        data-testid="HeaderEditor__Button"
        aria-pressed={isEditing}
        aria-label={label}
        title={label}
        onClick={() => dispatch(toggleEditorMode())}
      >
        <Icon name="tools" />
      </button>
    </div>
  );
}
