import { query } from '~/core/http/queries';
import { selectIdentity } from '~/core/store/auth';
import { selectResult, setEntity } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { selectUser } from '~/core/user/user';
import { TOKENS, type TokenName, type TokenWire } from './courseTokens';

/** How a company is connected to the outside course provider. */
export type CourseProviderSettings = Partial<Record<TokenWire, string>> & {
  customer_id?: string;
  platform_id?: string;
  status?: boolean;
};

/** What the provider has said of a token. */
interface Test {
  token?: string;
  isValid: boolean;
}

type Tests = Partial<Record<TokenName, Test>>;

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    courseProviderSettings: ResultBody<CourseProviderSettings>;
    /** Beside the settings, because trying tokens changes none. */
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

/** What the provider says of a token as it stands; nothing before it was asked about that one. */
export function validityOf(state: StoreState, values: CourseValues, name: TokenName): boolean | undefined {
  const test = selectResult(state, 'courseTokenTests')?.[name];
  return test && test.token === values[name] ? test.isValid : undefined;
}

/** Whether the courses are offered with these very tokens. */
function isInUse(state: StoreState, values: CourseValues) {
  const stored = selectResult(state, 'courseProviderSettings');
  return stored?.status === true && TOKENS.every(({ name, wire }) => values[name] === stored[wire]);
}

/** Whether courses may be offered with these tokens. Those in use were tested for that, but may have run out since. */
export function mayOffer(state: StoreState, values: CourseValues) {
  const tests = TOKENS.map(({ name }) => validityOf(state, values, name));
  return isInUse(state, values) ? !tests.includes(false) : tests.every(Boolean);
}

/** The address by which the provider knows a person. */
const addressOf = ({ login, email }: { login?: string; email?: string | null }) =>
  login?.includes('@') ? login : email || undefined;

/** Has the service ask the provider about all tokens; false for a person without an address. */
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
