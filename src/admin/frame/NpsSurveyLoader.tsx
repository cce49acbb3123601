/*
 * Puts the administrator's details on `window`, adds the survey's script and then starts the
 * survey, without rendering anything itself.
 */
import { useEffect } from 'react';
import { appConfig } from '~/core/config';
import { logFailure } from '~/core/log';
import { useAppSelector } from '~/core/store/store';
import { selectUser } from '~/core/user/user';
import { addScript } from '~/shell/widgets/addScript';

declare global {
  interface Window {
    npsSurveySettings?: { email: string; created_at: number; account_token: string };
    /** defined by the survey's script */
    npsSurvey?: (command: 'run') => void;
  }
}

/** Loads the survey that asks administrators how satisfied they are. */
export function NpsSurveyLoader() {
  const email = useAppSelector((state) => selectUser(state).email);
  const { scriptAddress, accountToken = '' } = appConfig().npsSurvey ?? {};

  useEffect(() => {
    // The effect runs again once an email or address that was missing is there.
    if (!email || !scriptAddress) return;
    window.npsSurveySettings = {
      email,
      created_at: Math.floor(Date.now() / 1000),
      account_token: accountToken,
    };
    // A script that fails to load is logged and `run` is skipped, so the bar works on without the
    // survey.
    addScript(scriptAddress).then(() => window.npsSurvey?.('run'), logFailure);
  }, [email, scriptAddress, accountToken]);
  return null;
}
