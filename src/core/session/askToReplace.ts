import { linkTexts } from '~/data/linkTexts';
import { ask } from '../notifications/ask';
import { isSamePerson, type KeyedSession, selectAuth } from '../store/auth';
import type { AppThunk } from '../store/store';
import { inLoginLanguage } from '../translation/loginText';
import { isSpying, isSpyMode } from './spyAccess';
import { readStoredSession } from './storedSession';

/**
 * Whether a new session may replace the current one. People are asked before the account changes, because a
 * link can sign in to any account.
 */
export const askToReplace =
  (
    { session }: KeyedSession,
    /** finds the device's session, unless the service has ended it */
    findRunning: () => Promise<KeyedSession | undefined>,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const current = selectAuth(getState()).session ?? readStoredSession()?.session;
    if (current && isSamePerson(current, session)) return true;
    // An administrator has opened this window to view the application as this person, so nobody is asked.
    if (isSpyMode() && !isSpying(session)) return true;
    if (!current || !(await findRunning())) return true;
    const isWanted = await dispatch(
      ask<boolean>((answer) => ({
        message: inLoginLanguage(linkTexts.otherAccount),
        onConfirm: answer(true),
        onDismiss: answer(false),
      })),
    );
    return isWanted === true;
  };
