import { useState } from 'react';
import { selectInstanceSettingEnabled, selectInstanceSettingsEntity } from '~/core/settings';
import { selectServiceError } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';
import { AdminTour, SetupOffer } from '~/shell/adminParts';
import { ForAdministrators } from '~/shell/ForAdministrators';
import { Spinner } from '~/shell/ui/Spinner';
import { HomeMain } from './classic/HomeMain';
import { HomeMainNew } from './HomeMainNew';
import { LayoutBanner } from './LayoutBanner';

/** The home itself, in the layout that the company has chosen. */
export function HomeContent() {
  const [isTrying, setIsTrying] = useState(false);
  const isChosen = useAppSelector((state) => selectInstanceSettingEnabled(state, 'enable_my_profile_v2'));
  const isKnown = useAppSelector((state) => selectInstanceSettingsEntity(state).results !== undefined);
  const hasFailed = useAppSelector((state) => Boolean(selectServiceError(state, 'instanceSettings').message));
  // Without its settings a company has the classic one.
  if (!isKnown && !hasFailed) return <Spinner />;
  return (
    <div className={isChosen || isTrying ? 'Home__NewProfileV2' : undefined}>
      <ForAdministrators>
        <SetupOffer />
      </ForAdministrators>
      {!isChosen && <LayoutBanner isTrying={isTrying} onTry={() => setIsTrying(true)} />}
      {isChosen || isTrying ? <HomeMainNew /> : <HomeMain />}
      <ForAdministrators>
        <AdminTour place="home" />
      </ForAdministrators>
    </div>
  );
}
