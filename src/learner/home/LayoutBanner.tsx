/*
 * Offers administrators the new home in two steps with a single button. The first click calls
 * `onTry`, which lets the parent show the layout to this person alone; after that, the same button
 * saves the setting for the whole company. Once the saved setting is reloaded into the store, the
 * parent sees the layout as chosen and stops rendering the banner.
 */
import { isNativeApp } from '~/core/device/nativeShell';
import { isTouchDevice } from '~/core/device/platform';
import { loadInstanceSettings } from '~/core/instance/loads';
import { putInstanceSettingAsync } from '~/core/instance/saves';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectIsAdmin } from '~/core/user/user';
import { Button } from '~/shell/ui/buttons/Button';
import { Label } from '~/shell/ui/display/Label';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import './LayoutBanner.css';

/** Switches the whole company to the new layout. */
const applyToEverybody = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { customerId } = selectIdentity(getState());
  const setting = { customerId, setting_id: 'enable_my_profile_v2', enabled: true, value: null };
  try {
    await dispatch(putInstanceSettingAsync(setting));
  } catch (error) {
    // The administrator has already seen a notice about the failure, and can go on trying the layout.
    console.error('The new layout could not be applied.', error);
    // Skips the reload, since nothing was saved. The promise still resolves, so the click handler
    // needs no error handling of its own.
    return;
  }
  // Saving alone isn't relied on to update the store. The reload brings in the setting that the
  // home reads to choose its layout.
  await dispatch(loadInstanceSettings(customerId));
};

interface LayoutBannerProps {
  isTrying: boolean;
  onTry: () => void;
}

/** Lets administrators try the new home, and then switch the whole company to it. */
export function LayoutBanner({ isTrying, onTry }: LayoutBannerProps) {
  const dispatch = useAppDispatch();
  const isAdmin = useAppSelector(selectIsAdmin);
  // A flag of the whole store, not of this banner, so another submission that sets it disables the
  // button too.
  const isSubmitting = useAppSelector((state) => state.ui.isSubmitting);
  // Must stay below the hooks, which React needs to run in the same order on each render.
  if (!isAdmin || isNativeApp() || isTouchDevice()) return null;
  return (
    <div className="Home__NewProfileV2__MessageAlert">
      <MessageAlert className="Home__NewProfileV2__Message">
        <Label id={isTrying ? 'vyx.home.newlayout.tried' : 'vyx.home.newlayout.offered'} />
        <Button
          size="small"
          look={isTrying ? 'strong' : 'outlined'}
          icon="vector-polygon"
          customClass="Home__NewProfileV2__Button"
          disabled={isSubmitting}
          clickHandler={isTrying ? () => dispatch(applyToEverybody()) : onTry}
        >
          <Label id={isTrying ? 'vyx.home.newlayout.apply' : 'vyx.home.newlayout.try'} />
        </Button>
      </MessageAlert>
    </div>
  );
}
