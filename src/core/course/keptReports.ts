import { deviceStorage, subscribeToOtherTabs } from '../device/storage';

const KEY = 'keptReports';

/**
 * Tells the application's tabs that a course's window has kept a report on the device. Uses the device's
 * storage, because other messages arrive before the report.
 */
export const tellKeptReport = () => deviceStorage.setItem(KEY, String(Math.random()));

/** Calls `onKept` for each report that a course's window keeps. Returns a function that ends this. */
export const hearKeptReports = (onKept: () => void) =>
  subscribeToOtherTabs(({ key }) => {
    if (key === KEY) onKept();
  });
