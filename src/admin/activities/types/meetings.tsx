/*
 * Builds the editors for classes on Zoom and Teams from one shared function, since they differ
 * only in their account field and texts. Each keeps its meeting in a nested object of the
 * activity, named after the service. Dates are converted when an activity is read, and the
 * meeting's name and description are filled in from the activity when it is cleaned. If the
 * company has no account to choose, the account field shows a warning with a way to load the list
 * again.
 */
import { useLocation } from 'react-router';
import { useAppSelector } from '~/core/store/store';
import { serviceDateTime } from '~/core/time/dates';
import { useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { isScreenOffered } from '../../rights';
import { activityEditor } from '../activityEditor';
import type { ActivityElement, MeetingValues } from '../activityValues';

interface NoAccountProps {
  /** translation keys of the warning and of its link */
  warning: string;
  clickHere: string;
  /** editor in which administrators connect a meeting account */
  command: EditorCommand;
  /**
   * Fetches the accounts again, for use after connecting one in the other tab.
   */
  loadAgain: () => void;
}

/**
 * Warns that the company has no meeting account. The link opens a new browser tab, so that values typed in
 * this form are not lost.
 */
function NoAccount({ warning, clickHere, command, loadAgain }: NoAccountProps) {
  const t = useTranslate();
  const { pathname } = useLocation();
  // Administrators who aren't offered the connecting screen get the warning and the retry button,
  // but no link.
  const mayConnect = useAppSelector((state) => isScreenOffered(state, command));
  return (
    <MessageAlert type="warning">
      {t(warning)}{' '}
      {mayConnect && (
        <>
          <a
            className="text-bold"
            href={`#${pathname}${editorQuery(command)}`}
            target="_blank"
            rel="noopener"
          >
            {t(clickHere)}
          </a>
          .
        </>
      )}
      <Button look="plain" size="small" icon="sync-alt" clickHandler={loadAgain}>
        {t('vyx.all.tryagain')}
      </Button>
    </MessageAlert>
  );
}

type Field = 'zoom_activity' | 'teams_activity';

/**
 * The prefix puts both dates inside the meeting: for Zoom, the first name becomes
 * `zoom_activity.start_date`.
 */
const dates = (field: Field): ActivityElement[] => [
  {
    tab: 'basic',
    type: 'InputDateTime',
    name: `${field}.start_date`,
    label: 'vyx.admin.ActivityForm.StartDate',
    showTimeSelect: true,
    required: true,
    gridSize: 50,
  },
  {
    tab: 'basic',
    type: 'InputDateTime',
    name: `${field}.end_date`,
    label: 'vyx.admin.ActivityForm.EndDate',
    showTimeSelect: true,
    required: true,
    gridSize: 50,
  },
];

/**
 * Replaces just the two dates and passes the meeting's other values through, such as its account.
 */
const shown = ({ start_date, end_date, ...meeting }: MeetingValues): MeetingValues => ({
  ...meeting,
  start_date: serviceDateTime(start_date),
  end_date: serviceDateTime(end_date),
});

/** An online class in a meeting service, hosted by one of the company's accounts. */
function meetingEditor(type: 'zoom' | 'teams', account: ActivityElement) {
  // `as const` keeps the literal type, so "zoom" gives exactly `zoom_activity` and TypeScript can
  // check it as a key of the activity.
  const field = `${type}_activity` as const;
  return activityEditor({
    type,
    picture: 'never',
    hasShortStatement: true,
    startsPermissionAnew: true,
    basic: [account, ...dates(field)],
    // A new activity has no meeting yet, so an empty one stands in and the nested fields have an
    // object to belong to.
    read: (activity) => ({ ...activity, [field]: shown(activity[field] ?? {}) }),
    // Title and statement are the only source of the meeting's name and description, so whatever
    // the meeting held there is overwritten. A missing statement becomes an empty text.
    clean: (activity) => ({
      ...activity,
      [field]: { ...activity[field], name: activity.title, description: activity.statement ?? '' },
    }),
  });
}

/**
 * `required` is a translation key here, so the field can show its own message when no account is
 * selected.
 */
export const ZoomEditor = meetingEditor('zoom', {
  tab: 'basic',
  type: 'RecordSelect',
  name: 'zoom_activity.user_zoom_id',
  of: 'zoomAccountId',
  label: 'vyx.admin.ActivityFormZoom.Account',
  required: 'vyx.admin.ActivityFormZoom.noAccount',
  gridSize: 50,
  whenEmpty: ({ loadAgain }) => (
    <NoAccount
      warning="vyx.admin.ActivityFormZoom.warning"
      clickHere="vyx.admin.ActivityFormZoom.clickHere"
      command="integrate/zoom/all"
      loadAgain={loadAgain}
    />
  ),
});

export const TeamsEditor = meetingEditor('teams', {
  tab: 'basic',
  type: 'RecordSelect',
  name: 'teams_activity.user_teams_id',
  of: 'teamsAccountId',
  label: 'vyx.admin.ActivityFormTeams.Account',
  required: 'vyx.admin.ActivityFormTeams.noAccount',
  gridSize: 50,
  // The command must match this service, because it decides both whether the link appears and
  // which editor it opens.
  whenEmpty: ({ loadAgain }) => (
    <NoAccount
      warning="vyx.admin.ActivityFormTeams.warning"
      clickHere="vyx.admin.ActivityFormTeams.clickHere"
      command="integrate/teams/all"
      loadAgain={loadAgain}
    />
  ),
});
