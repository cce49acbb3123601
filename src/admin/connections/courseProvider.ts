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
  isValid: boolean;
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

/** Whether the provider has accepted the current text of a token; undefined if that text was not tested. */
export function validityOf(state: StoreState, values: CourseValues, name: TokenName): boolean | undefined {
  const test = selectResult(state, 'courseTokenTests')?.[name];
  return test && test.token === values[name] ? test.isValid : undefined;
}

/** Whether the connection is active with exactly these tokens. */
function isInUse(state: StoreState, values: CourseValues) {
  const stored = selectResult(state, 'courseProviderSettings');
  return stored?.status === true && TOKENS.every(({ name, wire }) => values[name] === stored[wire]);
}

/**
 * Whether the connection may be switched on with these tokens: each must have passed a test. Tokens already
 * in use need none, unless a test has shown that they have expired.
 */
export function mayOffer(state: StoreState, values: CourseValues) {
  const tests = TOKENS.map(({ name }) => validityOf(state, values, name));
  return isInUse(state, values) ? !tests.includes(false) : tests.every(Boolean);
}

/** The e-mail address that identifies a person at the provider. */
const addressOf = ({ login, email }: { login?: string; email?: string | null }) =>
  login?.includes('@') ? login : email || undefined;

/**
 * Tests all tokens at the provider. Resolves to false if the signed-in person has no e-mail address, which
 * the test needs.
 */
export const testTokens =
  (values: CourseValues): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const userkey = addressOf(selectUser(getState()));
    if (!userkey) return false;
    const { result } = await dispatch(
      query<{ result: Record<TokenWire, boolean> }>({
        url: `/${selectIdentity(getState()).customerId}/integrations/alura/settings/test`,
        method: 'post',
        writes: false,
        data: { ...wiredTokens(values), userkey },
      }),
    );
    const tests: Tests = Object.fromEntries(
      TOKENS.map(({ name, wire }) => [name, { token: values[name], isValid: result[wire] === true }]),
    );
    dispatch(setEntity('courseTokenTests', { result: tests }));
    return true;
  };
