import type { LoginText } from './loginTexts';

/** Texts for people who sign in through a link. */
export const linkTexts = {
  otherAccount: [
    'Este link entra com outra conta, e não com a que está aberta aqui. Deseja trocar? Confirme só se a outra conta for sua.',
    'This link signs in with another account, not the one that is open here. Do you want to switch? Confirm only if the other account is yours.',
    'Este enlace entra con otra cuenta, no con la que está abierta aquí. ¿Desea cambiar? Confirme solo si la otra cuenta es suya.',
  ],
  refused: [
    'Não foi possível entrar por este link. A conta que já estava aberta continua.',
    'This link could not sign you in. The account that was open stays open.',
    'No fue posible entrar por este enlace. La cuenta que ya estaba abierta continúa.',
  ],
} satisfies Record<string, LoginText>;
