import { selectSession } from '../store/auth';
import type { AppThunk } from '../store/store';
import { serveToken } from './courseConnection';
import { courseWindowFor } from './courseWindow';

/** Shows a page of the application in a window that hides the page's address. */
export const showInCourseWindow =
  (opened: Window, page: string): AppThunk =>
  (_, getState) => {
    const { accessToken = '', customerId = '' } = selectSession(getState());
    const { address, origin } = courseWindowFor(page, { customerId, isWrapped: true });
    serveToken({ findWindow: () => opened, origin }, accessToken);
    opened.location.replace(address);
  };
