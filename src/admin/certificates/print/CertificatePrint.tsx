/*
 * Shows the people who have completed the chosen track and prints their certificates, singly from
 * a row or all into one file. The filters decide what findCompleters is asked for; its people
 * become the rows, while the original records are kept for printing. usePrintAll carries out the
 * large job and returns the progress for the dialog and the missing people for the messages above
 * the list.
 */
import { useMemo } from 'react';
import { useRequest } from '~/core/requests/useRequest';
import type { AppThunk } from '~/core/store/store';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { EditorDefaultList } from '../../kit/list/EditorDefaultList';
import type { EditorListProps } from '../../kit/list/types';
import { useListFilters } from '../../kit/list/useListFilters';
import './CertificatePrint.css';
import { type Completer, findCompleters, type Sought } from './completers';
import { MissingCertificates } from './MissingCertificates';
import { PrintProgressDialog } from './PrintProgressDialog';
import { printOne } from './printCertificates';
import { usePrintAll } from './usePrintAll';

/**
 * Progress becomes text for display, such as 87 to 87%. The print value is empty because its
 * column shows an icon.
 */
const readRow = (person: Completer) => ({ ...person, progress: `${person.progress}%`, print: '' });
type Row = ReturnType<typeof readRow>;

const LIST: EditorListProps<Row> = {
  label: 'vyx.admin.CertificatePrint.CertificatePrint',
  plural: 'vyx.admin.CertificatePrint.Certificates',
  command: 'certificate/print',
  testId: 'CertificatePrint',
  id: 'user_id',
  name: 'user_name',
  narrowedBy: ['competitionId', 'certifiedTrackId', 'status'],
  required: ['competitionId', 'trackId'],
  search: 'vyx.admin.EditorDefaultList.FilterUser',
  columns: {
    user_id: { label: '#' },
    user_name: { label: 'vyx.admin.UserList.Name' },
    progress: { label: 'vyx.admin.CertificatePrint.Progress' },
    score: { label: 'vyx.admin.CertificatePrint.Score' },
    print: { iconType: 'print', tooltipOn: 'vyx.ui.print', customClass: 'print-certificate-button' },
  },
};

/**
 * One shared array keeps its identity between renders; a new empty array each time would make
 * useMemo build the rows again.
 */
const NO_PEOPLE: Completer[] = [];

/** Lists the people who have completed a track, so that administrators can print their certificates. */
export default function CertificatePrint() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { filters, changeFilters } = useListFilters(LIST.command);
  const { competitionId, trackId, search, status, loadAll } = filters;
  const isChosen = Boolean(competitionId && trackId);
  // The track may still be unset here despite the cast. The request below uses this object only
  // once both a competition and a track are chosen.
  const sought = { trackId, search, status, isWhole: Boolean(loadAll) } as Sought;
  // The object above is new on every render, so its text stands for the request instead: equal
  // filters give an equal string.
  const subject = JSON.stringify(sought);
  const { data, ...requested } = useRequest(isChosen ? findCompleters(sought) : undefined, subject);
  const people = data?.people ?? NO_PEOPLE;
  const rows = useMemo(() => people.map(readRow), [people]);
  const { progress, missing, start, cancel } = usePrintAll(trackId);

  // A complete list is printed as it stands, without a second request. Otherwise the same search
  // runs again with isWhole set to true, so that the file also covers people beyond the first
  // results on the screen.
  const findAll: AppThunk<Promise<Completer[]>> = async (dispatch) =>
    data?.isWhole ? people : (await dispatch(findCompleters({ ...sought, isWhole: true }))).people;

  return (
    <>
      <EditorDefaultList<Row>
        {...LIST}
        {...{ filters, changeFilters, rows }}
        {...requested}
        canLoadAll={!data?.isWhole}
        isNarrowed={status !== undefined && status !== 'all'}
        genericAction={(_, { user_id }) => {
          // The row holds progress as formatted text, so the original record is looked up by its
          // id. printOne writes progress and score into the log and needs the plain numbers.
          const person = people.find((one) => one.user_id === user_id);
          if (person) void dispatch(printOne(person));
        }}
        buttons={
          rows.length > 0 && (
            <Button
              size="small"
              icon="print"
              customClass="print-all-certificates-button"
              clickHandler={() => start(findAll)}
            >
              {t('vyx.admin.CertificatePrint.PrintAll')}
            </Button>
          )
        }
        beforeList={
          <div className="CertificatePrint__messages">
            {competitionId && (
              <MessageAlert>
                <p>{t('vyx.admin.CertificatePrint.filterTracksInfo')}</p>
                <p>{t('vyx.admin.CertificatePrint.filterTracksInfoDownloadTime')}</p>
              </MessageAlert>
            )}
            {missing && <MissingCertificates {...missing} />}
          </div>
        }
      />
      {progress && <PrintProgressDialog {...progress} onCancel={cancel} />}
    </>
  );
}
