/** The end of promise chains whose failure nobody needs to see. */
export function getGeneralCatchError(error: unknown) {
  console.error('[getGeneralCatchError]', error);
}

/** A failure the team should hear of, with what was being asked for. */
export function reportError(message: string, context: Record<string, unknown>) {
  console.error(message, context);
}
