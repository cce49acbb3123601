/*
 * Lists each entry of `ActivityStatus` with its icon and translated text, so a status added there
 * appears here without further work.
 */
import { useTranslate } from '~/core/translation/translate';
import { ActivityStatus } from '~/data/activityStatuses';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';
import './RankingLegendModal.css';

/** Explains the colours and icons in the table of modules. */
export function RankingLegendModal({ onClose }: { onClose: () => void }) {
  const t = useTranslate();
  // FORA_PRAZO_APROVADO is the one entry whose own `textStatus` is passed over for a text used in
  // this legend.
  return (
    <Modal title={t('vyx.leaderboard.legends')} small onClickOutside={onClose}>
      <ul className="RankingLegendModal">
        {Object.entries(ActivityStatus).map(([name, { status, textStatus }]) => (
          <li key={name}>
            <RoundStatusIcon status={status} showScore />
            {t(name === 'FORA_PRAZO_APROVADO' ? 'vyx.leaderboard.latepassed' : textStatus)}
          </li>
        ))}
      </ul>
    </Modal>
  );
}
