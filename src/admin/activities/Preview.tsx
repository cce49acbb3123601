import type { ReactNode } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { useSettled } from '~/admin/activities/useSettled';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { classNames } from '~/shell/ui/display/classNames';
import type { ActivityValues } from './activityValues';
import { ownFolder } from './ownFolder';

interface PreviewProps {
  /** field of the form that contains the address of the file or video */
  of: 'file' | 'url' | 'video_id';
  block: string;
  children: (address: string) => ReactNode;
}

/** Shows a file or video as learners will see it, updated once typing pauses. */
export function Preview({ of: name, block, children }: PreviewProps) {
  const { customerId } = useAppSelector(selectIdentity);
  const { formState } = useFormContext<ActivityValues>();
  const [entered, id] = useWatch<ActivityValues, [typeof name, 'activity_id']>({
    name: [name, 'activity_id'],
  });
  // An activity can't be saved without `url`, so the preview of an empty field shows the stored address.
  const text = useSettled(entered?.trim() || (name === 'url' && formState.defaultValues?.url));
  if (!text) return null;
  // Older activities store only the name of a file in their own folder.
  const isName = name === 'file' && !text.startsWith('http');
  const address = isName ? storedFileAddress(`${customerId}/${ownFolder(id)}`, text) : text;
  return <div className={classNames(block, 'FormEngine__Field')}>{children(address)}</div>;
}
