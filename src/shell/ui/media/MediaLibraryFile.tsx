import { type ReactNode, useState } from 'react';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { fileNameOf, isImageFile } from '~/core/files/fileNames';
import { tellFailure } from '~/core/requests/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { COMPETITION_THEMES } from '~/data/competitionThemes';
import { pressable } from '../behaviour/pressable';
import { Button } from '../buttons/Button';
import { classNames } from '../display/classNames';
import { Icon } from '../display/Icon';
import { FieldHelp } from '../inputs/FieldHelp';
import './MediaLibraryFile.css';
import { downloadFile } from './openFile';

interface MediaLibraryFileProps {
  /** a whole address, or the name of a file in `path` */
  filename?: string;
  path?: string;
  /** caption of the tile; if `label` or `value` is the name of a built-in theme, it is translated */
  label?: string;
  help?: ReactNode;
  /** file name for downloads */
  value?: string;
  selected?: boolean;
  horizontal?: boolean;
  /** in pixels */
  width?: number;
  height?: number;
  roundedPreview?: boolean;
  /** changes with the file, so that browsers don't show an old version */
  timestamp?: string | number;
  doesNotUseTimestamp?: boolean;
  onClick?: (file: LibraryFileRecord) => void;
  onViewFile?: (file: LibraryFileRecord) => void;
  /** any value adds a download button */
  onFileDownload?: unknown;
}

/** Props of the tile, with the file's complete address. */
export type LibraryFileRecord = MediaLibraryFileProps & { url: string };

const libraryFileAddress = (filename: string, path?: string) =>
  /https?:\/\//.test(filename) ? filename : storedFileAddress(path, filename);

/** A tile with a stored file's picture and name. */
export function MediaLibraryFile(props: MediaLibraryFileProps) {
  const { filename = '', selected, horizontal, roundedPreview, onClick, onViewFile } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Constant, because a new time would load the picture again at every rendering.
  const [drawnAt] = useState(Date.now);
  const url = libraryFileAddress(filename, props.path);
  const pictureUrl = props.doesNotUseTimestamp ? url : `${url}?timestamp=${props.timestamp ?? drawnAt}`;
  const isImage = isImageFile(filename);

  const nameOf = (text = '') => {
    const theme = COMPETITION_THEMES[text];
    return theme ? t(theme.label) : text;
  };
  const label = nameOf(props.label);
  const downloadName = nameOf(props.value) || fileNameOf(url);

  function open() {
    onClick?.({ ...props, url });
    onViewFile?.({ ...props, url });
  }
  const download = () =>
    downloadFile(url, downloadName).catch((error) => dispatch(tellFailure(error, 'vyx.ui.loadfailed')));
  const opens = Boolean(onClick || onViewFile);

  return (
    <div
      className={classNames(
        'MediaLibraryFile',
        selected && 'MediaLibraryFile__selected',
        horizontal && 'MediaLibraryFile--horizontal',
      )}
    >
      <div
        className={classNames('MediaLibraryFile__image', onClick && 'MediaLibraryFile__onclick')}
        style={{
          width: props.width,
          height: props.height,
          ...(roundedPreview && { borderRadius: '50%', backgroundSize: 'cover' }),
          backgroundImage: isImage ? `url(${JSON.stringify(pictureUrl)})` : undefined,
        }}
        {...(opens && pressable(open, { label: label || fileNameOf(url), isPressed: selected }))}
      >
        {!isImage && <Icon name="file-alt" size="2x" />}
        {filename && !isImage && !horizontal && (
          <img src={url} alt="Imagem" onError={({ currentTarget }) => currentTarget.remove()} />
        )}
      </div>
      {label && (
        <div className="MediaLibraryFile__label">
          {/* The caption needs no keyboard handling, because the picture beside it opens the file, too, and
              can be focused. */}
          <span {...(opens && { onClick: open })}>{label}</span>
          <FieldHelp help={props.help} />
        </div>
      )}
      {Boolean(props.onFileDownload) && (
        <Button
          icon="download"
          look="outlined"
          size="tiny"
          label={`${t('vyx.ui.download')} ${downloadName}`}
          clickHandler={download}
        />
      )}
    </div>
  );
}
