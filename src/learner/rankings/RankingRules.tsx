import { mayOpen, openUrl } from '~/core/addresses/addresses';
import { selectCompetitionSetting } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { selectInfosToken } from '~/core/user/customerToken';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';

/** Link to the company's page about the ranking's rules. */
export function RankingRules({ isOfGroups }: { isOfGroups: boolean }) {
  const t = useTranslate();
  const rules = useAppSelector((state) =>
    selectCompetitionSetting(state, 'display_rule_link_on_ranking_screen'),
  );
  const interval = useAppSelector((state) => selectInfosToken(state).update_ranking_internal_in_minutes);
  if (!rules?.enabled || !mayOpen(rules.value)) return null;

  const text = t('vyx.leade.howWorkThisRanking');
  // The translated text says "5 minutes". If the company updates its rankings at another interval, that
  // interval replaces the 5 minutes.
  const minutes = t('vyx.leaderboard.minutos');
  const hasOwnInterval = isOfGroups && interval;
  return (
    <MessageAlert>
      {hasOwnInterval ? text.replace(`5 ${minutes}`, `${interval} ${minutes}`) : text}{' '}
      <button type="button" className="Leaderboard__rules" onClick={() => openUrl(rules.value)}>
        {t('vyx.leade.clickHere')}
      </button>
    </MessageAlert>
  );
}
