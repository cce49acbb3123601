/*
 * Builds an .xlsx name whose local time, to the second, tells repeated exports apart.
 */
import { format } from 'date-fns';

export const exportFileName = (customerId: string, name: string) =>
  `orvane_${customerId}_${name}_${format(new Date(), 'yyyy_MM_dd_HHmmss')}.xlsx`;
