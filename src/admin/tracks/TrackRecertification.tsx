/*
 * Renders a labelled button for a track form. A press goes through `saveFirst`, which hands over
 * the track's id, and that id is then used to look up a recertification for the current customer.
 * The result decides which editor route opens. The button is disabled while `isSaving` is true.
 */
import { logFailure } from '~/core/log';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { useFormActions } from '../kit/form/formActions';
import { useSaving } from '../kit/host/useSaving';
import { findRecertificationOf } from '../recertification/recertifications';

/** Saves the track, then opens its recertification or the form for a new one. */
export function TrackRecertification() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  const { customerId } = useAppSelector(selectIdentity);
  const { saveFirst } = useFormActions();
  const { isSaving, wait } = useSaving();

  async function open(trackId: number) {
    const recertificationId = await dispatch(findRecertificationOf(customerId, trackId));
    dispatch(trackAnalyticsEvent('Recursos', 'Editar Trilha - Geral - Gerenciar Recertificação'));
    // A found id opens that recertification for editing. Without one, the route for all
    // recertifications gets the track id and a flag that asks for the creation dialog.
    if (recertificationId) openEditor('manageRecertification/edit', { recertificationId });
    else openEditor('manageRecertification/all', { trackId, openCreateRecertificateModal: true });
  }
  return (
    <div className="FormEngine__Field">
      <p className="InfoLabel --CustomLabel text-sm text-semibold">
        {t('vyx.admin.TrackFormV2.EnableRecertification')}
      </p>
      <Button
        look="outlined"
        size="tiny"
        disabled={isSaving}
        clickHandler={() =>
          saveFirst(({ track_id }) => {
            // The catch comes before `wait`, so a failed lookup is logged and `wait` doesn't
            // receive the rejection.
            wait(open(track_id).catch(logFailure));
          })
        }
      >
        {t('vyx.admin.TrackFormV2.ManageRecertification')}
      </Button>
    </div>
  );
}
