/*
 * Lets an administrator invite people to the default group and shows the passwords to pass on.
 * `TrialInviteUsers` checks the rights and then shows `Invitations`, which keeps the rows in a
 * draft keyed by row number. Submitting checks the rows that aren't sent yet, invites those people
 * in parallel and writes each answer back into its own row. The list is kept after sending,
 * because it is the place where the passwords can be read.
 */
import { type FormEvent, useEffect, useRef } from 'react';
import { flushSync } from 'react-dom';
import { Navigate, useParams } from 'react-router';
import { webAddress } from '~/core/addresses/addresses';
import { signInAddress } from '~/core/addresses/navigation';
import { loadInstanceSystemSettings } from '~/core/instance/loads';
import { selectInstanceSystemSettings } from '~/core/instance/selectors';
import { logFailure } from '~/core/log';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { useLoad } from '~/core/requests/useLoad';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useDraft } from '~/core/texts/useDraft';
import { useTranslate } from '~/core/translation/translate';
import { checkUserPermission } from '~/core/user/permissions';
import { Panel } from '~/learner/layout/Panel';
import { useBack } from '~/learner/layout/useBack';
import { addressOf } from '~/learner/places';
import { TryAgain } from '~/shell/loading/TryAgain';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { queryGroups, queryGroupTracks } from '../people/groups';
import { loadUserPermissions } from '../rights';
import { InvitationRow } from './InvitationRow';
import { type Invitation, invite, problemOf } from './invitations';
import { randomPassword } from './randomPassword';
import './TrialInviteUsers.css';

/**
 * The list starts with this many rows and grows as they are filled in.
 */
const FEWEST_ROWS = 3;

/**
 * One function for the whole module: adding it twice has no effect, and `removeEventListener`
 * needs the same reference to find it.
 */
const askFirst = (event: BeforeUnloadEvent) => event.preventDefault();

/**
 * Passwords are only known on this page. The browser therefore asks before closing it, even if people have
 * opened another screen since.
 */
const useHeldPage = (isNeeded: boolean) =>
  useEffect(() => {
    // The effect returns no cleanup, because the listener has to outlive this component. It is
    // removed only when the hook runs with `isNeeded` false.
    if (isNeeded) window.addEventListener('beforeunload', askFirst);
    else window.removeEventListener('beforeunload', askFirst);
  }, [isNeeded]);

/**
 * Invites people to the training. The list stays while people look at other screens, since the passwords are
 * shown nowhere else.
 */
function Invitations() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const close = useBack();
  const formRef = useRef<HTMLFormElement>(null);
  const { customerId } = useAppSelector(selectIdentity);
  const groups = useRequest(queryGroups(customerId, { status: true }));
  const settings = useLoad('instanceSystemSettings', loadInstanceSystemSettings(customerId));
  const ownAddress = useAppSelector(
    (state) => selectInstanceSystemSettings(state).system_new_version_of_platform?.value,
  );
  // Rows are kept by their number, so that the response to an invitation changes only its own row.
  const { choices, choose, isSending, send } = useDraft<Record<string, Invitation>>('invitations');
  // Rows that nobody has touched aren't in the draft, so they are read as empty ones.
  const rowAt = (place: number): Invitation => choices[place] ?? { name: '', email: '', password: '' };
  // One row more than the highest used number, but at least three: with something in row 3, the
  // count is max(3, 4) = 4. Places start at 1, as do the keys of the draft.
  const count = Math.max(FEWEST_ROWS, ...Object.keys(choices).map((place) => Number(place) + 1));
  const places = Array.from({ length: count }, (_, index) => index + 1);
  // Sent rows keep their name and email, so the browser goes on asking after all invitations are
  // out.
  useHeldPage(Object.values(choices).some((row) => row?.name || row?.email));

  if (groups.status === 'loading' || settings.status === 'loading') return <Spinner />;
  const group = groups.data?.results?.find(({ is_default }) => is_default);

  // Clearing the email also counts as a new address, since only `undefined` means that the email
  // isn't part of the change. Setting a problem or a name keeps the password.
  function change(place: number, part: Partial<Invitation>) {
    // A new address means another person, who needs another password.
    const password = part.email === undefined ? rowAt(place).password : randomPassword();
    // The order of the spreads matters. Any edit clears the old problem, but a `problem` within
    // `part` comes last and wins, which is how `submit` marks rows.
    choose({ [place]: { ...rowAt(place), password, problem: undefined, ...part } });
  }

  // Resolves to true only if every waiting row came back as sent. A failed request gives false
  // instead of rejecting.
  async function inviteAll(waiting: number[], groupId: number): Promise<boolean> {
    try {
      // The group's tracks are the same for all invitations, so they are fetched once beforehand.
      // If that fails, nobody is invited.
      const { results: tracks = [] } = await dispatch(queryGroupTracks(customerId, [groupId]));
      const sent = await Promise.all(
        waiting.map(async (place) => {
          const row = await dispatch(invite(rowAt(place), { groupId, tracks }));
          // Each row is stored as soon as its own answer arrives. If another invitation fails,
          // `Promise.all` rejects at once, but the remaining ones still run and store their rows.
          choose({ [place]: row });
          return row.isSent;
        }),
      );
      return sent.every(Boolean);
    } catch (error) {
      // The failed request has already shown an error message.
      logFailure(error);
      return false;
    }
  }
  // Focuses the first match in the form and tells whether there was one, so that callers can fall
  // back to something else.
  const goTo = (selector: string) => {
    const found = formRef.current?.querySelector<HTMLElement>(selector);
    found?.focus();
    return Boolean(found);
  };
  const goToProblem = () => goTo('[aria-invalid]');

  async function submit(event: FormEvent) {
    event.preventDefault();
    // `event.preventDefault()` comes before this check, so a submission that is ignored doesn't
    // reload the page either.
    if (isSending || !group) return;
    const rows = places.map(rowAt);
    // Rows already sent and rows without name and email are left out, so submitting again only
    // retries the rest. If nothing is waiting, the focus goes to the first sent row; if there is
    // none, the page closes.
    const waiting = places.filter(
      (place) => !rowAt(place).isSent && (rowAt(place).name || rowAt(place).email),
    );
    // The second half of a double click must not close the list with the new passwords.
    if (waiting.length === 0) return goTo('[data-place]') || close();
    // `problemOf` also gets all rows, including the sent and empty ones. A row without a problem
    // yields an empty array, which `flatMap` drops: with rows 1 and 2 waiting and only row 2
    // wrong, the result has one entry, for place 2.
    const problems = waiting.flatMap((place) => {
      const [field, key] = problemOf(rowAt(place), rows) ?? [];
      return field && key ? [{ place, problem: { field, text: t(key) } }] : [];
    });
    if (problems.length > 0) {
      // React would otherwise render the problems later, and `goToProblem` would search a form in
      // which they aren't marked yet.
      flushSync(() => {
        for (const { place, problem } of problems) change(place, { problem });
      });
      // One wrong row stops the whole submission, so nobody is invited until all waiting rows
      // pass.
      return goToProblem();
    }
    // `inviteAll` handles its own failures, so the notice appears only when all waiting rows were
    // sent. Otherwise the rows that weren't sent stay editable for another try.
    await send(async () => {
      if (await inviteAll(waiting, group.group_id))
        dispatch(addNotificationSuccess(t('vyx.admin.TrialInviteUsers.AllInvitationsHaveBeenSent')));
      // Returning `true` would clear the list, and with it the passwords.
      return false;
    });
    // On a phone the passwords may be out of sight, so the focus moves to them.
    if (!goToProblem()) goTo(`[data-place="${waiting[0]}"]`);
  }

  // The app's routes stand behind the `#`, so the sign-in link consists of the current page's
  // address without its query, followed by the route.
  const signIn = `${window.location.origin}${window.location.pathname}#${signInAddress({ customerId })}`;
  // An address from the company's settings takes precedence; the sign-in link is used when
  // `webAddress` gives null or undefined for it.
  const address = webAddress(ownAddress) ?? signIn;
  return (
    <div className="TrialInviteUsers">
      <Panel>
        <header className="TrialInviteUsers__header">
          <h1>{t('vyx.admin.TrialInviteUsers.InviteUsersToTakeTraining')}</h1>
          <IconClickable icon="times" onClick={close} />
        </header>
        {groups.status === 'failed' ? (
          <TryAgain text={t('vyx.ui.loadfailed')} error={groups.error} onRetry={groups.loadAgain} />
        ) : !group ? (
          <MessageAlert type="warning">{t('vyx.admin.TrialInviteUsers.NoDefaultGroup')}</MessageAlert>
        ) : (
          <form ref={formRef} noValidate onSubmit={submit}>
            <p>{t('vyx.admin.TrialInviteUsers.FillInTheFields')}</p>
            <p>{t('vyx.admin.TrialInviteUsers.OwnPasswords')}</p>
            <p>
              {t('vyx.admin.TrialInviteUsers.AccessLink')}{' '}
              <a href={address} target="_blank" rel="noreferrer">
                {address}
              </a>
            </p>
            <ol className="TrialInviteUsers__list">
              {places.map((place) => (
                <InvitationRow
                  key={place}
                  place={place}
                  invitation={rowAt(place)}
                  isReadOnly={isSending}
                  onChange={(part) => change(place, part)}
                />
              ))}
            </ol>
            <footer className="TrialInviteUsers__footer">
              <Button look="outlined" testId="TrialInviteUsers__BtnCancel" clickHandler={close}>
                {t('vyx.admin.Modal.BtnCancel')}
              </Button>
              <SubmitButton testId="TrialInviteUsers__BtnConfirm" isBusy={isSending}>
                {t('vyx.admin.Modal.BtnConfirm')}
              </SubmitButton>
            </footer>
          </form>
        )}
      </Panel>
    </div>
  );
}

/**
 * The menu offers this page only to administrators who may add people. Others who open its address are
 * redirected.
 */
export function TrialInviteUsers() {
  const t = useTranslate();
  const { competitionId } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const rights = useLoad('userPermissions', loadUserPermissions(customerId, userId));
  const mayInvite = useAppSelector((state) => checkUserPermission(state, 'user/add'));
  // The permission is checked before the state of the request, so the form appears as soon as the
  // store grants it and stays if the rights are loaded again.
  if (mayInvite) return <Invitations />;
  if (rights.status === 'loading') return <Spinner />;
  // Redirecting has to wait until the rights are loaded, or administrators who may invite would be
  // sent away too early. `replace` keeps this address out of the history, so going back doesn't
  // lead into the redirect again.
  if (rights.status === 'loaded') return <Navigate to={addressOf('modules', { competitionId })} replace />;
  return <TryAgain text={t('vyx.ui.loadfailed')} error={rights.error} onRetry={rights.loadAgain} />;
}
