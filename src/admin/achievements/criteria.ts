/** A criterion for an achievement. The texts are translation keys. */
interface Criterion {
  label: string;
  /** explains the criterion in a sentence */
  rule: string;
  /** label of the criterion's number; missing for criteria without a number */
  valueLabel?: string;
}

/** The only criterion that concerns one module of one environment. */
export const OF_MODULE = 'rodada_finalizada_pontuacao_estipulada_adquirida';
export const OF_ACHIEVEMENTS = 'conquista_desbloqueada';

export const ACHIEVEMENT_CRITERIA: Record<string, Criterion> = {
  montagem_avatar: {
    label: 'vyx.admin.AchievementForm.CriterionAvatar',
    rule: 'vyx.admin.achievementCriteria.Rule.MontagemAvatar',
  },
  primeira_compra_na_loja: {
    label: 'vyx.admin.AchievementForm.CriterionFirstPurchase',
    rule: 'vyx.admin.achievementCriteria.primeiraCompraNaLoja',
  },
  [OF_MODULE]: {
    label: 'vyx.admin.AchievementForm.CriterionLastPointMission',
    rule: 'vyx.admin.achievementCriteria.Rule.RodadaFinalizadaPontuacaoEstipuladaAdquirida',
    valueLabel: 'vyx.admin.achievementCriteria.ValueLabel.RodadaFinalizadaPontuacaoEstipuladaAdquirida',
  },
  total_acessos_sistema: {
    label: 'vyx.admin.AchievementForm.CriterionCountAccess',
    rule: 'vyx.admin.achievementCriteria.Rule.TotalAcessosSistema',
    valueLabel: 'vyx.admin.achievementCriteria.ValueLabel.TotalAcessosSistema',
  },
  total_pontos_adquiridos: {
    label: 'vyx.admin.AchievementForm.CriterionMinPoint',
    rule: 'vyx.admin.achievementCriteria.Rule.TotalPontosAdquiridos',
    valueLabel: 'vyx.admin.achievementCriteria.ValueLabel.TotalPontosAdquiridos',
  },
  total_rodadas_concluidas: {
    label: 'vyx.admin.AchievementForm.CriterionTotalMissionsApproved',
    rule: 'vyx.admin.achievementCriteria.Rule.TotalRodadasConcluidas',
    valueLabel: 'vyx.admin.achievementCriteria.ValueLabel.TotalRodadasConcluidas',
  },
  [OF_ACHIEVEMENTS]: {
    label: 'vyx.admin.AchievementForm.CriterionAchievements',
    rule: 'vyx.admin.achievementCriteria.Rule.ConquistaDesbloqueada',
  },
};

const idsWhere = (holds: (criterion: Criterion, id: string) => boolean) =>
  Object.entries(ACHIEVEMENT_CRITERIA).flatMap(([id, criterion]) => (holds(criterion, id) ? id : []));

/** Criteria for which administrators can choose several environments. `OF_MODULE` takes only one. */
export const OF_ENVIRONMENTS = idsWhere((_, id) => id !== OF_MODULE);
export const WITH_VALUE = idsWhere(({ valueLabel }) => valueLabel !== undefined);
