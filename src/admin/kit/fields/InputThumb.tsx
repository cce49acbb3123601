/*
 * Lets people pick one picture from a dialog and reports its `value` together with the whole
 * picture record. The field shows the current picture and its name, and its button opens the
 * dialog. A click on a picture there comes back to `choose`, which closes the dialog and calls
 * `onChange`. The parent holds the choice, while the field only remembers whether the dialog is
 * open. Field and dialog take names from the same hook, so a picture is called the same in both.
 */
import { groupBy } from 'es-toolkit';
import { type ReactNode, useState } from 'react';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { COMPETITION_THEMES, THEME_CATEGORIES } from '~/data/competitionThemes';
import type { EditorCommand } from '~/data/editorCommands';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { FieldFrame } from '~/shell/ui/inputs/FieldFrame';
import { type FieldProps, useField } from '~/shell/ui/inputs/useField';
import { MediaLibraryFile } from '~/shell/ui/media/MediaLibraryFile';
import './InputThumb.css';

export interface Thumb {
  value: string;
  label?: string;
  url: string;
  help?: ReactNode;
  /**
   * Lets a picture carry further properties, one of which `groupBy` can name. Their type is
   * unknown, so the dialog turns them into strings before grouping.
   */
  [field: string]: unknown;
}

export interface InputThumbProps extends Omit<FieldProps, 'changeHandler' | 'onChange'> {
  value?: string | null;
  onChange?: (value: string, thumb: Thumb) => void;
  thumbs: Thumb[];
  /** property of the pictures by which they are grouped under headings */
  groupBy?: string;
  /**
   * Width and height apply both to the preview in the field and to the pictures in the dialog.
   */
  previewWidth?: number;
  previewHeight?: number;
  /** address of the picture shown for a choice that has none */
  previewFullUrl?: string;
  /**
   * Leaves out the box with the name; the preview then carries the name as its label.
   */
  hideInput?: boolean;
  /** a warning above the pictures */
  messageThumbInactive?: ReactNode;
  /** the screen on which people can add further pictures */
  redirectTo?: EditorCommand;
  redirectLabel?: string;
  /** name of the field in the analytics event for opening the dialog */
  logAction?: string;
  /** sends an analytics event for the chosen theme */
  logThemeSelected?: boolean;
}

/** Returns the name of a picture. Names of the platform's themes are in the page's language. */
function useThumbName() {
  const t = useTranslate();
  return ({ value, label }: Thumb) => {
    // The translated theme name comes first, then `label`, then `value`. A picture with the value
    // "summer" that is no theme and has the label "Beach" is called "Beach", and without a label
    // "summer".
    const theme = COMPETITION_THEMES[value];
    return (theme && t(theme.label)) || label || value;
  };
}

/** A field whose options are pictures, such as themes. */
export function InputThumb(props: InputThumbProps) {
  const { value, onChange, thumbs, previewWidth: width, previewHeight: height } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [isOpen, setIsOpen] = useState(false);
  // The box with the name is read-only, so `useField` gets no `onChange`; a choice reaches the
  // parent through `choose` alone.
  const field = useField({ ...props, value: value ?? '', onChange: undefined });
  // Undefined while nothing is chosen, and also if `thumbs` has no picture with this value. The
  // preview then falls back to `previewFullUrl`.
  const chosen = thumbs.find((thumb) => thumb.value === value);
  const nameOf = useThumbName();
  // A value without a matching picture is shown as it is, so a stored choice stays visible even if
  // `thumbs` doesn't offer it.
  const name = chosen ? nameOf(chosen) : (value ?? '');

  function open() {
    if (props.logAction) dispatch(trackAnalyticsEvent('Recursos', `${props.logAction} - Selecionar`));
    setIsOpen(true);
  }
  // Runs for a click on any picture in the dialog, including the one that is already chosen.
  function choose(thumb: Thumb) {
    if (props.logThemeSelected) {
      // The event names the theme by `label` or `value`, not by the translated name that people
      // see.
      dispatch(trackAnalyticsEvent('Templates', `Tema selecionado: ${thumb.label ?? thumb.value}`));
    }
    setIsOpen(false);
    // A picture with an empty `value` closes the dialog but leaves the choice as it was.
    if (thumb.value) onChange?.(thumb.value, thumb);
  }

  return (
    <FieldFrame {...props} field={field} block="InputThumb">
      <div className="InputMediaLibrary__input">
        <MediaLibraryFile
          filename={chosen?.url ?? props.previewFullUrl}
          // The label shows the name of a choice that has no picture.
          label={props.hideInput ? name : undefined}
          {...{ width, height }}
          doesNotUseTimestamp
        />
        <div className="InputMediaLibrary__input__col2">
          {!props.hideInput && (
            <input
              type="text"
              className="FieldFrame__box"
              readOnly
              value={name}
              {...field.control}
              onChange={undefined}
            />
          )}
          <div>
            <Button
              size="small"
              look="outlined"
              icon="folder-open"
              disabled={props.disabled}
              clickHandler={open}
            >
              {t('vyx.admin.InputThumb.BtnSelect')}
            </Button>
          </div>
        </div>
      </div>
      {isOpen && <InputThumbLibrary {...props} onChoose={choose} onClose={() => setIsOpen(false)} />}
    </FieldFrame>
  );
}

interface InputThumbLibraryProps extends InputThumbProps {
  /**
   * Gets the whole picture record. The dialog doesn't close itself; it disappears when the parent
   * stops rendering it.
   */
  onChoose: (thumb: Thumb) => void;
  onClose: () => void;
}

/** The dialog with the pictures to choose from. */
export function InputThumbLibrary(props: InputThumbLibraryProps) {
  const { thumbs, value, onChoose, redirectTo, messageThumbInactive } = props;
  const t = useTranslate();
  const openEditor = useEditorRoute();
  const nameOf = useThumbName();
  // Sections follow the order in which their headings first occur in `thumbs`, except that
  // headings that are whole numbers come first, as in any object. Values "b", "a", "b" give
  // section "b" with two pictures, then "a" with one. Pictures that lack the property share one
  // group.
  const groups = Object.entries(groupBy(thumbs, (thumb) => String(thumb[props.groupBy ?? ''] ?? '')));
  // Within a section, pictures are sorted by the name shown, so their order can change with the
  // page's language.
  return (
    <Modal title={props.label} medium customClass="InputThumbLibrary" onClickOutside={props.onClose}>
      <div className="InputThumbLibrary__list">
        {(messageThumbInactive || redirectTo) && (
          <div className="InputThumbLibrary__list_header">
            {messageThumbInactive && <MessageAlert type="warning">{messageThumbInactive}</MessageAlert>}
            {redirectTo && (
              <div className="InputThumbLibrary_list_header_button">
                <Button size="small" clickHandler={() => openEditor(redirectTo)}>
                  {props.redirectLabel}
                </Button>
              </div>
            )}
          </div>
        )}
        {groups.map(([heading, group]) => (
          <section key={heading} className="Thumbs_Container">
            {heading && (
              <h2 className="Thumbs_Container_Title">{t(THEME_CATEGORIES[heading] ?? '') || heading}</h2>
            )}
            <div className="Thumbs__Container_MediaLibraryFile">
              {group
                .toSorted((one, other) => nameOf(one).localeCompare(nameOf(other)))
                .map((thumb) => (
                  <MediaLibraryFile
                    key={thumb.value}
                    filename={thumb.url}
                    value={thumb.value}
                    label={nameOf(thumb)}
                    help={thumb.help}
                    width={props.previewWidth}
                    height={props.previewHeight}
                    selected={thumb.value === value}
                    doesNotUseTimestamp
                    onClick={() => onChoose(thumb)}
                  />
                ))}
            </div>
          </section>
        ))}
      </div>
    </Modal>
  );
}
