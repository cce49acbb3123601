import type { Round } from './payload';

/** Whether another module must be completed first. */
export const isBlocked = ({ PREREQUISITE }: Partial<Round>) => PREREQUISITE?.isDone === 'false';
