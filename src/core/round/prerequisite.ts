import type { Round } from './payload';

/** Whether another module must be done before this one. */
export const isBlocked = ({ PREREQUISITE }: Partial<Round>) => PREREQUISITE?.isDone === 'false';
