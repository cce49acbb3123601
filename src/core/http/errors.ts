/** Ends promise chains whose failures people need not see. */
export function getGeneralCatchError(error: unknown) {
  console.error('[getGeneralCatchError]', error);
}

/** A failure the team should hear of, with what was being asked for. */
export function reportError(message: string, context: Record<string, unknown>) {
  console.error(message, context);
}
