/*
 * Picks between the classic and the new home once the company's settings have arrived or failed to
 * load. The new one shows if the company has chosen it or if this person is trying it, and the
 * banner stays until the company has chosen. The trial itself is held by the parent, which passes
 * it in.
 */
import { selectInstanceSettingEnabled, selectInstanceSettingsEntity } from '~/core/settings';
import { selectServiceError } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';
import { AdminTour, SetupOffer } from '~/shell/adminParts';
import { ForAdministrators } from '~/shell/ForAdministrators';
import { Spinner } from '~/shell/ui/display/Spinner';
import { HomeMain } from './classic/HomeMain';
import { HomeMainNew } from './HomeMainNew';
import { LayoutBanner } from './LayoutBanner';

interface HomeContentProps {
  isTrying: boolean;
  onTry: () => void;
}

/** The home in the layout that the company has chosen. */
export function HomeContent({ isTrying, onTry }: HomeContentProps) {
  const isChosen = useAppSelector((state) => selectInstanceSettingEnabled(state, 'enable_my_profile_v2'));
  const isKnown = useAppSelector((state) => selectInstanceSettingsEntity(state).results !== undefined);
  // Without this check, a failed load would leave the spinner up for good, since `results` would
  // stay undefined.
  const hasFailed = useAppSelector((state) => Boolean(selectServiceError(state, 'instanceSettings').message));
  // If the settings fail to load, the company gets the classic layout.
  if (!isKnown && !hasFailed) return <Spinner />;
  return (
    <>
      <ForAdministrators>
        <SetupOffer />
      </ForAdministrators>
      {!isChosen && <LayoutBanner isTrying={isTrying} onTry={onTry} />}
      {isChosen || isTrying ? <HomeMainNew /> : <HomeMain />}
      <ForAdministrators>
        <AdminTour place="home" />
      </ForAdministrators>
    </>
  );
}
