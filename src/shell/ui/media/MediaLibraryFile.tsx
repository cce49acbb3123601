import { type ReactNode, useState } from 'react';
import { appConfig } from '~/core/config';
import { fileNameOf, isImageFile } from '~/core/files/fileNames';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import { Button } from '../Button';
import { classNames } from '../classNames';
import { FieldHelp } from '../FieldFrame';
import { pressable } from '../pressable';
import './MediaLibraryFile.css';
import { saveFile } from './saveFile';

export interface MediaLibraryFileProps {
  /** a whole address, or the name of a file in `path` */
  filename?: string;
  path?: string;
  label?: string;
  help?: ReactNode;
  /** name under which it is downloaded */
  value?: string;
  selected?: boolean;
  horizontal?: boolean;
  /** in pixels */
  width?: number;
  height?: number;
  roundedPreview?: boolean;
  /** changes with the file, so that the browser does not show an older one */
  timestamp?: string | number;
  doesNotUseTimestamp?: boolean;
  onClick?: (file: MediaLibraryFileProps & { url: string }) => void;
  onViewFile?: (file: MediaLibraryFileProps & { url: string }) => void;
  /** offers the file for downloading */
  onFileDownload?: unknown;
}

export const fileAddress = ({ filename = '', path }: Pick<MediaLibraryFileProps, 'filename' | 'path'>) =>
  filename.includes('https://') || filename.includes('http://')
    ? filename
    : `${appConfig().s3.BASE_BUCKET_URL}/${path}/${filename}`;

/** A stored file as a tile with its picture. */
export function MediaLibraryFile(props: MediaLibraryFileProps) {
  const { filename = '', label, selected, horizontal, roundedPreview, doesNotUseTimestamp, onClick } = props;
  const [drawnAt] = useState(Date.now);
  const url = fileAddress(props);
  const shownUrl = doesNotUseTimestamp ? url : `${url}?timestamp=${props.timestamp ?? drawnAt}`;

  const open = () => {
    onClick?.({ ...props, url });
    props.onViewFile?.({ ...props, url });
  };
  const canOpen = Boolean(onClick || props.onViewFile);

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
          borderRadius: roundedPreview ? '50%' : undefined,
          backgroundImage: isImageFile(filename) ? `url(${JSON.stringify(shownUrl)})` : undefined,
        }}
        {...(canOpen && { ...pressable(open), 'aria-label': label || fileNameOf(filename) })}
      >
        {!isImageFile(filename) && !horizontal && (
          <img src={url} alt="Imagem" onError={({ currentTarget }) => currentTarget.remove()} />
        )}
      </div>
      {label && (
        <div className="MediaLibraryFile__label">
          <span {...(canOpen && { onClick: open })}>{label}</span>
          <FieldHelp help={props.help} />
        </div>
      )}
      {Boolean(props.onFileDownload) && (
        <Button
          icon="download"
          type="2"
          size="3"
          label={props.value || fileNameOf(filename)}
          clickHandler={async () =>
            saveFile(await fetchFileViaProxy(url), props.value || fileNameOf(filename))
          }
        />
      )}
    </div>
  );
}
