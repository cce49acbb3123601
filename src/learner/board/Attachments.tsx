import { useState } from 'react';
import { webAddress } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Icon } from '~/shell/ui/display/Icon';
import './Attachments.css';
import { attachmentName, splitFiles } from './attachedFiles';
import { RemoveFileDialog } from './ChangeDialogs';
import type { Change } from './useBoardList';

interface AttachmentsProps {
  /** Addresses of the files, joined by "|". */
  files: string | null | undefined;
  /** Classes of the list and of a link, which customers' style sheets use. */
  block: string;
  link: string;
  modifier?: string;
  /** Removes the file at this index; undefined without the right to do so. */
  remove?: (place: number) => Change;
}

/** Attached files. People supply the addresses, so only web addresses become links. */
export function Attachments({ files, block, link, modifier = '', remove }: AttachmentsProps) {
  const t = useTranslate();
  const [removed, setRemoved] = useState<number>();
  const addresses = splitFiles(files);
  if (!addresses.length) return null;
  return (
    <div className={`Attachments ${block} ${modifier}`}>
      <div className={`Attachments__title ${block}--Title`}>{t('vyx.admin.DirectChannel.Attachments')}</div>
      <ul>
        {addresses.map((address, place) => (
          <li key={address} className={`${block}--card`}>
            <a className={link} href={webAddress(address)} target="_blank" rel="noopener noreferrer">
              <Icon name="paperclip" />
              {attachmentName(address)}
            </a>
            {remove && (
              <Button
                look="danger"
                size="small"
                icon="trash-alt"
                label={`${t('vyx.admin.DirectChannel.RemoveFile')}: ${attachmentName(address)}`}
                clickHandler={() => setRemoved(place)}
              />
            )}
          </li>
        ))}
      </ul>
      {remove && removed !== undefined && (
        <RemoveFileDialog
          name={attachmentName(addresses[removed] ?? '')}
          change={() => remove(removed)}
          onClose={() => setRemoved(undefined)}
        />
      )}
    </div>
  );
}
