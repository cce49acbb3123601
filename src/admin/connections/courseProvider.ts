import { query } from '~/core/http/queries';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { selectUser } from '~/core/user/user';
import { TOKENS, type TokenName, type TokenWire } from './courseTokens';

/** How a company is connected to the outside course provider. */
export type CourseProviderSettings = Partial<Record<TokenWire, string>> & {
  customer_id?: string;
  platform_id?: string;
  status?: boolean;
};

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    courseProviderSettings: ResultBody<CourseProviderSettings>;
  }
}

/** What the provider has said of a token. */
interface Test {
  token: string;
  isValid: boolean;
}

export type CourseValues = Partial<Record<TokenName, string>> & {
  plataformId?: string;
  status?: boolean;
  /** since the form was opened */
  tests?: Partial<Record<TokenName, Test>>;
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
export function validityOf({ tests, ...values }: CourseValues, name: TokenName): boolean | undefined {
  const test = tests?.[name];
  return test && test.token === values[name] ? test.isValid : undefined;
}

/** Whether the provider takes all tokens as they stand. */
export const isTested = (values: CourseValues) => TOKENS.every(({ name }) => validityOf(values, name));

/** Whether the courses are offered with these very tokens. */
export const isInUse = (values: CourseValues, stored: CourseValues | undefined) =>
  stored?.status === true && TOKENS.every(({ name }) => values[name] === stored[name]);

/** By what the provider knows somebody. */
const addressOf = ({ login, email }: { login?: string; email?: string | null }) =>
  login?.includes('@') ? login : email || undefined;

/** Has the service ask the provider about all tokens; nothing for whoever the provider can't know. */
export const testTokens =
  (values: CourseValues): AppThunk<Promise<CourseValues['tests'] | undefined>> =>
  async (dispatch, getState) => {
    const userkey = addressOf(selectUser(getState()));
    if (!userkey) return;
    const { result } = await dispatch(
      query<{ result: Record<TokenWire, boolean> }>({
        url: `/${selectIdentity(getState()).customerId}/integrations/alura/settings/test`,
        method: 'post',
        writes: false,
        data: { ...wiredTokens(values), userkey },
      }),
    );
    return Object.fromEntries(
      TOKENS.map(({ name, wire }) => [name, { token: values[name], isValid: result[wire] === true }]),
    );
  };
