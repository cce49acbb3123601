/*
 * Finds the modules of one person in one environment and saves changes to that person's
 * exemptions. The search fields are separate from the submitted search, which alone drives the
 * request and the table. The table reports unsaved changes into a ref, and both a new search and
 * the handling of open work consult it. After a successful save the mark is cleared and the data
 * is loaded again.
 */
import { useRef, useState } from 'react';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useLeaveQuestion } from '~/shell/leaving/useLeaveQuestion';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { InputText } from '~/shell/ui/inputs/InputText';
import { RecordSelect } from '../kit/choices/RecordSelect';
import { useOpenWork } from '../kit/host/useOpenWork';
import { useSaving } from '../kit/host/useSaving';
import { LoadFailed } from '../kit/LoadFailed';
import { ExemptionListItemsV2 } from './ExemptionListItemsV2';
import './ExemptionListV2.css';
import { type ExemptionSearch, fetchUserDismissals, postUserDismissalsV2 } from './exemptions';

/** Exempts a person from modules of an environment, or sets a period of their own for these. */
export default function ExemptionListV2() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [competitionId, setCompetitionId] = useState<string | number | null>(null);
  const [login, setLogin] = useState('');
  /** the submitted search, whose modules the table shows; people may have changed the search fields since */
  const [search, setSearch] = useState<ExemptionSearch>();
  // Before the first search there is nothing to request, so neither the table nor a spinner is
  // shown.
  const { data, status, error, loadAgain } = useRequest(search && fetchUserDismissals(customerId, search));
  const { isSaving, saving, wait } = useSaving();
  // A ref is enough, as nothing on the screen depends on it, and the functions below read its
  // value at the moment they are called.
  const isChanged = useRef(false);
  // Made once, so that both hooks below get the same object on each render. It stays current
  // because hasChanges reads the ref when it is called.
  const [work] = useState(() => ({ hasChanges: () => isChanged.current, saving }));
  useOpenWork(work);
  const { ask } = useLeaveQuestion(work);

  const exemptions = data?.results ?? [];
  const userLogin = login.trim();
  // Both the button and the submitted form lead here, so the condition that disables the button is
  // checked again.
  function find() {
    if (!userLogin || !competitionId) return;
    const show = () => {
      // The edits of the previous table are given up at this point. If the mark stayed, the next
      // search would ask about changes that no longer exist.
      isChanged.current = false;
      setSearch({ competitionId, userLogin });
      // Loads even if the search is the same as before, so pressing the button again brings fresh
      // data.
      loadAgain();
    };
    // With unsaved changes or a save under way, the new search is handed to the question instead
    // of starting at once.
    if (isChanged.current || isSaving) ask(show);
    else show();
  }
  return (
    <div className="ExemptionListV2">
      <form
        className="ExemptionListV2__header"
        onSubmit={(event) => {
          // Otherwise the browser would submit the form itself and load the page anew.
          event.preventDefault();
          find();
        }}
      >
        <RecordSelect
          of="competitionId"
          label={t('vyx.admin.FilterCompetition.CompetitionLabel')}
          value={competitionId}
          onChange={(id) => setCompetitionId(id ?? null)}
        />
        <InputText
          name="userName"
          size="medium"
          label={t('vyx.admin.ExemptionListV2.userLogin')}
          value={login}
          onChange={({ target }) => setLogin(target.value)}
        />
        <Button
          size="small"
          customClass="ExemptionListV2__searchButton"
          disabled={!userLogin || !competitionId}
          clickHandler={find}
        >
          {t('vyx.admin.ExemptionList.Search')}
        </Button>
      </form>
      <div className="ExemptionListV2__container">
        {status === 'loading' && <Spinner />}
        {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
        {search && status === 'loaded' && (
          <ExemptionListItemsV2
            key={`${search.competitionId} ${search.userLogin}`}
            login={search.userLogin}
            exemptions={exemptions}
            onChange={(hasChanges) => {
              isChanged.current = hasChanges;
            }}
            onSubmit={(changed) => {
              // The rows all belong to the person searched for, so the first one supplies the user
              // id that the save needs. Without rows there is no id and nothing to save.
              const [row] = exemptions;
              // Asks at the moment of the click whether a save is running, so that a second one
              // does not start beside it.
              if (!row || saving()) return;
              // Uses the submitted search and not the fields, which may already name another
              // person or environment.
              const save = dispatch(postUserDismissalsV2(search, row.UsuarioID, changed)).then(() => {
                // Reached only if the save succeeds; after a failure the changes still count as
                // unsaved, and leaving still raises the question.
                isChanged.current = false;
                loadAgain();
              });
              // If the save fails, a notice tells so, and the entered values stay in the table.
              wait(save);
            }}
          />
        )}
      </div>
    </div>
  );
}
