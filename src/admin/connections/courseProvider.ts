import { failedResponseOf } from '~/core/http/apiError';
import { tellFailure } from '~/core/requests/failureMessages';
import { query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import { selectResult, setEntity } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { selectUser } from '~/core/user/user';
import { TOKENS, type TokenName, type TokenWire } from './courseTokens';

/** The settings of a company's connection to the external course provider. */
export type CourseProviderSettings = Partial<Record<TokenWire, string>> & {
  customer_id?: string;
  platform_id?: string;
  status?: boolean;
};

/** The result of testing a token at the provider. */
interface Test {
  token?: string;
  /** undefined if the back end can't test tokens yet */
  isValid?: boolean;
}

type Tests = Partial<Record<TokenName, Test>>;

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    courseProviderSettings: ResultBody<CourseProviderSettings>;
    /** The results of token tests are stored apart from the settings, because a test changes no setting. */
    courseTokenTests: ResultBody<Tests>;
  }
}

export type CourseValues = Partial<Record<TokenName, string>> & {
  plataformId?: string;
  status?: boolean;
};

export const readCourseProvider = (settings: CourseProviderSettings): CourseValues => ({
  plataformId: settings.platform_id,
  status: settings.status ?? false,
  ...Object.fromEntries(TOKENS.map(({ name, wire }) => [name, settings[wire] ?? ''])),
});

const wiredTokens = (values: CourseValues) =>
  Object.fromEntries(TOKENS.map(({ name, wire }) => [wire, values[name]]));

export const sentCourseProvider = (values: CourseValues, customer_id: string): CourseProviderSettings => ({
  customer_id,
  platform_id: values.plataformId,
  status: values.status,
  ...wiredTokens(values),
});

/** The last test of a token's current text. */
function testOf(state: StoreState, values: CourseValues, name: TokenName): Test | undefined {
  const test = selectResult(state, 'courseTokenTests')?.[name];
  return test?.token === values[name] ? test : undefined;
}

/** Whether the provider has accepted the current text of a token; undefined if that text was not tested. */
export const validityOf = (state: StoreState, values: CourseValues, name: TokenName) =>
  testOf(state, values, name)?.isValid;

/** Whether the connection is active with exactly these tokens. */
function isInUse(state: StoreState, values: CourseValues) {
  const stored = selectResult(state, 'courseProviderSettings');
  return stored?.status === true && TOKENS.every(({ name, wire }) => values[name] === stored[wire]);
}

/**
 * Whether the connection may be switched on with these tokens: people must have tried to test them, and none
 * may have failed. Tokens already in use need no test.
 */
export function mayOffer(state: StoreState, values: CourseValues) {
  const tests = TOKENS.map(({ name }) => testOf(state, values, name));
  const hasFailed = tests.some((test) => test?.isValid === false);
  return !hasFailed && (isInUse(state, values) || tests.every(Boolean));
}

/** The e-mail address that identifies a person at the provider. */
const addressOf = ({ login, email }: { login?: string; email?: string | null }) =>
  login?.includes('@') ? login : email || undefined;

/**
 * Tests all tokens at the provider. Resolves to the translation key of the reason if that is impossible: the
 * test needs the signed-in person's e-mail address, and some back ends have no test yet.
 */
export const testTokens =
  (values: CourseValues): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    const userkey = addressOf(selectUser(getState()));
    if (!userkey) return 'vyx.admin.connections.EmailMissing';
    const request = {
      url: `/${selectIdentity(getState()).customerId}/integrations/alura/settings/test`,
      method: 'post' as const,
      writes: false,
      data: { ...wiredTokens(values), userkey },
    };
    const { result } = await dispatch(
      query<{ result?: Record<TokenWire, boolean> }>(request, { silent: true }),
    ).catch(async (error) => {
      if (failedResponseOf(error).status === 404) return { result: undefined };
      await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
      throw error;
    });
    const tests = TOKENS.map(({ name, wire }) => {
      const isValid = result ? result[wire] === true : validityOf(getState(), values, name);
      return [name, { token: values[name], isValid }];
    });
    dispatch(setEntity('courseTokenTests', { result: Object.fromEntries(tests) as Tests }));
    return result ? undefined : 'vyx.admin.connections.NoTokenTest';
  };
