import type { ReactNode } from 'react';
import { useWatch } from 'react-hook-form';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useSettled } from '~/core/useSettled';
import { ownFolder } from './ownFolder';

interface PreviewProps {
  /** the field with its address */
  of: 'file' | 'url' | 'video_id';
  children: (address: string) => ReactNode;
}

/** What learners will see or hear, by the part that their player shows it with; it follows once typing pauses. */
export function Preview({ of: name, children }: PreviewProps) {
  const { customerId } = useAppSelector(selectIdentity);
  const [entered, id] = useWatch({ name: [name, 'activity_id'] });
  const text = useSettled(entered?.trim());
  if (!text) return null;
  // Older activities name a file in their own folder.
  const isName = name === 'file' && !text.startsWith('http');
  const address = isName ? storedFileAddress(`${customerId}/${ownFolder(id)}`, text) : text;
  return <div className="FormEngine__Field">{children(address)}</div>;
}
