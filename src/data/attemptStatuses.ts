/** Label keys of an attempt's status, by the service's id. */
export const ATTEMPT_STATUSES: Record<string, string> = {
  nao_iniciado: 'vyx.rousta.textstatus.NotStarted',
  em_andamento: 'vyx.admin.RoundFormAttempts.Status.Running',
  realizado: 'vyx.admin.RoundFormAttempts.Status.Done',
  realizado_fora_prazo: 'vyx.admin.RoundFormAttempts.Status.DoneLate',
  aprovado: 'vyx.admin.RoundFormAttempts.Status.Approved',
  reprovado: 'vyx.admin.RoundFormAttempts.Status.Failed',
  aguardando_correcao: 'vyx.admin.RoundFormAttempts.Status.Waiting',
};
