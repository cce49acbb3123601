import { openUrl } from '~/core/addresses/addresses';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { Icon } from '~/shell/ui/display/Icon';
import { useBack } from '../layout/useBack';
import './BackButton.css';

/**
 * A track's back button, if administrators have switched it on. Leads to the address that they have set, or
 * else to the previous page.
 */
export function BackButton({ track, block = 'TrackDefault' }: { track: CompetitionTrack; block?: string }) {
  const t = useTranslate();
  const goBack = useBack();
  if (track.allowBackButton !== '1') return null;
  const { backButtonUrl } = track;
  const leave = () => (backButtonUrl ? openUrl(backButtonUrl, '_self') : goBack());
  return (
    <div className={`${block}__Back_Button`} {...pressable(leave)}>
      <Icon name="arrow-left" /> {t('vyx.all.back')}
    </div>
  );
}
