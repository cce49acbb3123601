/** Thrown by handlers to end a request with an error. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: unknown,
  ) {
    super(`${status} ${JSON.stringify(body)}`);
  }
}

/** An error in the format of the REST API. */
export const refuse = (status: number, message: string, error_code = String(status)) =>
  new Refusal(status, { count: 1, errors: [{ error_code, message }] });

/**
 * Returns undefined if `act` throws a `Refusal`, so that HTML pages can show an error message of their own.
 */
export function unlessRefused<Given>(act: () => Given): Given | undefined {
  try {
    return act();
  } catch (failure) {
    if (!(failure instanceof Refusal)) throw failure;
  }
}

/** Clients treat this response as an empty result, not as an error. */
export const nothingFound = () => new Refusal(404, { count: 0, errors: [] });

/** An error in the format of sign-in and account requests. */
export const refuseAccount = (error_description: string, error = 'invalid_grant') =>
  new Refusal(400, { error, error_description });
