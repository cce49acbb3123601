/** Logs a failure that people need not see. */
export function logFailure(error: unknown) {
  console.error('[getGeneralCatchError]', error);
}

/** Logs a failure for the team, with the data that led to it. */
export function reportError(message: string, context: Record<string, unknown>) {
  console.error(message, context);
}
