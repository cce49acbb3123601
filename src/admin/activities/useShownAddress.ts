import { useWatch } from 'react-hook-form';
import { useSettled } from '~/core/useSettled';
import type { ActivityValues } from './activityValues';

/** The address in a field of the form, for a preview of what learners will see there; it follows once typing pauses. */
export function useShownAddress(name: 'file' | 'url' | 'video_id'): string {
  const address: ActivityValues[typeof name] = useWatch({ name });
  return useSettled(address?.trim() ?? '');
}
