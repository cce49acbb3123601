/**
 * Describes how each status of an activity is shown: an icon, a style class and the keys of a
 * short and a long label. The table below holds one entry per status, and its type is checked
 * against this interface. Entries hold label keys and not texts, so whoever shows them has to
 * translate them first.
 */
export interface RoundStatusEntry {
  /**
   * Not unique, so a status cannot be told from its icon: `CURRENT` and `NOT_STARTED` share both
   * icon and style class and differ only in their labels.
   */
  icon: string;
  /** style class; customers' theme style sheets rely on it */
  status: string;
  /** label keys */
  textStatus: string;
  /**
   * May be shared as well: `CONCLUDED` and `DONE` have the same long label and differ only in the
   * short one.
   */
  longTextStatus: string;
}

/**
 * `satisfies` checks the entries but keeps the exact keys in the type, so a misspelled status does
 * not compile. The freeze is shallow: entries cannot be added, removed or replaced, but the fields
 * inside an entry are not frozen. `FORA_PRAZO` and `FORA_PRAZO_APROVADO` differ only in their
 * style class. `PARTIALLY_CORRECT` uses names without the prefixes `icon-` and `status-`, so take
 * the values whole and do not build them from a prefix.
 */
export const ActivityStatus = Object.freeze({
  CONCLUDED: {
    icon: 'icon-aprovada',
    status: 'status-aprovada',
    textStatus: 'vyx.trackProgress.completed',
    longTextStatus: 'vyx.rousta.done.longtextstatus',
  },
  CURRENT: {
    icon: 'icon-ativa',
    status: 'status-ativa',
    textStatus: 'vyx.rousta.current.textstatus',
    longTextStatus: 'vyx.rousta.current.longtextstatus',
  },
  DISPENSADA: {
    icon: 'icon-dispensada',
    status: 'status-dispensada',
    textStatus: 'vyx.rousta.dispensada.textstatus',
    longTextStatus: 'vyx.rousta.dispensada.longtextstatus',
  },
  DONE: {
    icon: 'icon-aprovada',
    status: 'status-aprovada',
    textStatus: 'vyx.rousta.done.textstatus',
    longTextStatus: 'vyx.rousta.done.longtextstatus',
  },
  FAILED: {
    icon: 'icon-reprovada',
    status: 'status-reprovada',
    textStatus: 'vyx.rousta.failed.textstatus',
    longTextStatus: 'vyx.rousta.failed.longtextstatus',
  },
  FORA_PRAZO: {
    icon: 'icon-fora-prazo',
    status: 'status-fora-prazo',
    textStatus: 'vyx.rousta.foradoprazo.textstatus',
    longTextStatus: 'vyx.rousta.foradoprazo.longtextstatus',
  },
  FORA_PRAZO_APROVADO: {
    icon: 'icon-fora-prazo',
    status: 'status-fora-prazo-aprovado',
    textStatus: 'vyx.rousta.foradoprazo.textstatus',
    longTextStatus: 'vyx.rousta.foradoprazo.longtextstatus',
  },
  NOT_DONE: {
    icon: 'icon-not-done',
    status: 'status-not-done',
    textStatus: 'vyx.rousta.notdone.textstatus',
    longTextStatus: 'vyx.rousta.notdone.longtextstatus',
  },
  NOT_PARTICIPATE: {
    icon: 'icon-nao-participa',
    status: 'status-nao-participa',
    textStatus: 'vyx.rousta.notparticipate.textstatus',
    longTextStatus: 'vyx.rousta.notparticipate.longtextstatus',
  },
  NOT_STARTED: {
    icon: 'icon-ativa',
    status: 'status-ativa',
    textStatus: 'vyx.rousta.textstatus.NotStarted',
    longTextStatus: 'vyx.rousta.textstatus.ActivityNotStarted',
  },
  PARTIALLY_CORRECT: {
    icon: 'partially_correct',
    status: 'partially_correct',
    textStatus: 'vyx.rousta.partiallycorrect.textstatus',
    longTextStatus: 'vyx.rousta.partiallycorrect.longtextstatus',
  },
  WAITING: {
    icon: 'icon-aguardando',
    status: 'status-aguardando',
    textStatus: 'vyx.rousta.waiting.textstatus',
    longTextStatus: 'vyx.rousta.waiting.longtextstatus',
  },
  WAITING_CORRECTION: {
    icon: 'icon-aguardando-correcao',
    status: 'status-aguardando-correcao',
    textStatus: 'vyx.rousta.waitingcorrection.textstatus',
    longTextStatus: 'vyx.rousta.waitingcorrection.longtextstatus',
  },
} satisfies Record<string, RoundStatusEntry>);
