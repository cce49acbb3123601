/** Thrown by a handler: the request ends with this answer. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body: unknown,
  ) {
    super(`${status} ${JSON.stringify(body)}`);
  }
}

/** An error as the REST API tells it. */
export const refuse = (status: number, message: string, error_code = String(status)) =>
  new Refusal(status, { count: 1, errors: [{ error_code, message }] });

/** What an action gives; nothing where it is refused. For pages, which show a refusal in their own way. */
export function unlessRefused<Given>(act: () => Given): Given | undefined {
  try {
    return act();
  } catch (failure) {
    if (!(failure instanceof Refusal)) throw failure;
  }
}

/** There is nothing: clients take this answer for an empty success. */
export const nothingFound = () => new Refusal(404, { count: 0, errors: [] });

/** An error as the sign-in and account requests tell it. */
export const refuseAccount = (error_description: string, error = 'invalid_grant') =>
  new Refusal(400, { error, error_description });
