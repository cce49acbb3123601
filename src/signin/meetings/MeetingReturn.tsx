import { useEffect } from 'react';
import { useLocation, useNavigate, useParams, useSearchParams } from 'react-router';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { type MeetingProvider, tellAuthorized } from '~/core/windows/meetingAccounts';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import './MeetingReturn.css';

const NAMES = { zoom: 'Zoom', teams: 'Microsoft Teams' };

/**
 * Texts in Portuguese or English, by the browser's language, because the provider's return address doesn't
 * tell who the person is.
 */
function textsOf(provider: MeetingProvider) {
  const name = NAMES[provider];
  return navigator.language.startsWith('pt')
    ? {
        done: `Integração com ${name} realizada com sucesso. Você pode fechar essa janela agora.`,
        failed: `Integração com ${name} falhou, tente novamente mais tarde.`,
      }
    : {
        done: `${name} integration successfully completed. You can close this window now.`,
        failed: `${name} integration failed, try again later.`,
      };
}

/** History state of this page once the service has connected the account. */
const DONE = 'done';

interface Returned {
  provider: MeetingProvider;
  /** identifies the request at the service; returns without a state are refused */
  state: string | null | undefined;
  code: string | null | undefined;
  redirectUri?: string;
}

/** Passes the provider's code to the service, which connects the account, and shows the result. */
function MeetingReturn({ provider, state, code, redirectUri = '' }: Returned) {
  const params = { state, code: code ?? undefined, redirect_uri: redirectUri };
  const request = { url: `/externalOAuths/${provider}/session`, params, needAuth: false };
  const location = useLocation();
  const navigate = useNavigate();
  // A reload must not send the request again, because the service accepts each `state` only once.
  const wasDone = location.state === DONE;
  const { status } = useRequest(state && !wasDone ? query(request, { silent: true }) : undefined);
  const isDone = wasDone || (Boolean(state) && status === 'loaded');
  useEffect(() => {
    if (!isDone || wasDone) return;
    tellAuthorized(provider);
    navigate(location, { replace: true, state: DONE });
  }, [isDone, wasDone, provider, location, navigate]);

  const { done, failed } = textsOf(provider);
  return (
    <main className="MeetingReturn">
      {status === 'loading' ? (
        <Spinner />
      ) : (
        <MessageAlert type={isDone ? 'success' : 'danger'}>{isDone ? done : failed}</MessageAlert>
      )}
    </main>
  );
}

function Middleware({ provider }: { provider: MeetingProvider }) {
  const [params] = useSearchParams();
  return <MeetingReturn provider={provider} state={params.get('state')} code={params.get('code')} />;
}

export const ZoomOAuthMiddleware = () => <Middleware provider="zoom" />;
export const TeamsOAuthMiddleware = () => <Middleware provider="teams" />;

/**
 * Older return address for Zoom, which contains the account. Zoom appends its parameters to a query that
 * already has a state: "state=<own>?code=<code>&state=<own>".
 */
export function ZoomOAuthCallback() {
  const { customerId, zoomUserId } = useParams();
  const [params] = useSearchParams();
  const [withCode = '', given] = params.getAll('state');
  const state = `${zoomUserId}_${customerId}`;
  const { protocol, host } = window.location;
  return (
    <MeetingReturn
      provider="zoom"
      state={state}
      code={given === undefined ? undefined : withCode.replace(given, '').replace('?code=', '')}
      redirectUri={`${protocol}//${host}/#/externalOAuths/zoom/${customerId}/${zoomUserId}/?state=${state}`}
    />
  );
}
