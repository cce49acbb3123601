/*
 * Lets an administrator choose groups and tracks and download a SCORM package that has its own API
 * client. The choice is kept here and edited by the settings, which open on request. A download
 * names the client after the date and the chosen groups, hands it to `downloadPackage` with the
 * usable tracks, and then records the choice as downloaded. That record decides whether leaving
 * the page would lose work.
 */
import { useRef, useState } from 'react';
import { logFailure } from '~/core/log';
import { selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useFormatDate } from '~/core/translation/dates';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LONGEST_NAME } from '../connections/apiClients';
import { ConnectionHeader } from '../connections/ConnectionHeader';
import { useOpenWork } from '../kit/host/useOpenWork';
import { useSaving } from '../kit/host/useSaving';
import { areTracksMissing } from '../people/editor/userSave';
import { takenTracks } from '../people/trackProfiles/trackProfiles';
import { downloadPackage, type PackageChoice } from './downloadPackage';
import './IntegrateScorm.css';
import { PackageSettings } from './PackageSettings';

const ABOUT = {
  icon: 'box-open',
  text: 'vyx.admin.IntegrateScorm.TextOne',
  steps: 'vyx.admin.IntegrateScorm.TextTwo',
  points: [
    'vyx.admin.IntegrateScorm.ListOne',
    'vyx.admin.IntegrateScorm.ListTwo',
    'vyx.admin.IntegrateScorm.ListThree',
  ],
} as const;

/**
 * One shared object serves as the initial value of both the choice and the downloaded choice. They
 * are compared by identity, so two separate empty objects would count as a change at once.
 */
const NOTHING: PackageChoice = { groupIds: [], tracks: [] };

/**
 * Joins the time in base 36 with up to six random characters, so that ids made in the same
 * millisecond still differ in all likelihood. `slice(2, 8)` skips the leading “0.”: “0.k3f9x2ab”
 * gives “k3f9x2”.
 */
const newClientId = () => `scorm${Date.now().toString(36)}${Math.random().toString(36).slice(2, 8)}`;

/** Makes a SCORM course through which another learning system opens the platform for its own learners. */
export default function IntegrateScorm() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const formatDate = useFormatDate();
  const openEditor = useEditorRoute();
  const [hasSettings, setHasSettings] = useState(false);
  const [choice, setChoice] = useState(NOTHING);
  const [downloaded, setDownloaded] = useState<{ name: string }>();
  const downloadedChoice = useRef(NOTHING);
  /**
   * id of the package's API client, kept until a download has succeeded, so that another try doesn't create a
   * second client
   */
  const clientId = useRef<string>(undefined);
  const { isSaving, saving, wait } = useSaving();
  const offered = useAppSelector((state) => selectResults(state, 'groupTracks'));
  const groups = useAppSelector((state) => selectResults(state, 'groups'));
  const areOffersMissing = useAppSelector(areTracksMissing);
  // Tracks without a `game_profile_id` are left out of the package. If none remain, the download
  // button is disabled, even though tracks may be selected in the settings.
  const tracks = takenTracks(choice.tracks, offered).filter(({ game_profile_id }) => game_profile_id);
  // The ref is read when the function is called, so a finished download counts without a new
  // function.
  useOpenWork({ hasChanges: () => choice !== downloadedChoice.current, saving });

  async function download() {
    // Assigns an id if there is none yet; a retry after a failure therefore sends the same id
    // again.
    clientId.current ??= newClientId();
    const given = groups.filter(({ group_id }) => choice.groupIds.includes(group_id));
    const about = `SCORM, ${formatDate(Date.now())}, ${given.map(({ name }) => name).join(', ')}`;
    // The list of group names can be of any length, so the name is cut to the limit for API
    // clients.
    const name = about.slice(0, LONGEST_NAME);
    const client = { client_application_id: clientId.current, name };
    await dispatch(downloadPackage(client, { ...choice, tracks }));
    // These lines run after a successful download. If `downloadPackage` rejects, the id is kept
    // and the choice still counts as unsaved.
    clientId.current = undefined;
    // `choice` is the value from the render in which the button was clicked. If the settings
    // change during the download, the newer choice still counts as not downloaded.
    downloadedChoice.current = choice;
    setDownloaded({ name });
  }
  return (
    <div className="IntegrateScorm">
      <ConnectionHeader {...ABOUT} />
      {hasSettings ? (
        <PackageSettings choice={choice} onChange={setChoice} />
      ) : (
        <Button look="outlined" icon="cogs" clickHandler={() => setHasSettings(true)}>
          {t('vyx.admin.IntegrateScorm.SettingsButton')}
        </Button>
      )}
      <Button
        icon="download"
        disabled={isSaving || areOffersMissing || tracks.length === 0}
        clickHandler={() => wait(download().catch(logFailure))}
      >
        {t('vyx.admin.IntegrateScorm.DownloadButton')}
      </Button>
      {isSaving && <Spinner fullscreen />}
      {downloaded && (
        <MessageAlert type="success" isAnswer>
          <p>{fillPlaceholders(t('vyx.admin.IntegrateScorm.Downloaded'), downloaded)}</p>
          <Button look="plain" size="small" clickHandler={() => openEditor('integrate/orvane/all')}>
            {t('vyx.admin.connections.ApiClients')}
          </Button>
        </MessageAlert>
      )}
    </div>
  );
}
