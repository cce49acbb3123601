import { type ComponentType, lazy } from 'react';

/** Sections of the environment and home screens, one for each of their addresses. */
export type MainSection = string;

export interface RouteScreenProps {
  /** the section that the address stands for, on screens that have several */
  main?: MainSection;
}

interface RouteRow {
  path: string;
  /** open to visitors without a session */
  isPublic?: boolean;
  main?: MainSection;
  Screen: ComponentType<RouteScreenProps>;
}

const screen = <Name extends string>(
  load: () => Promise<Record<Name, ComponentType<RouteScreenProps>>>,
  name: Name,
) => lazy(async () => ({ default: (await load())[name] }));

const SignedInRedirect = screen(() => import('./landing/SignedInRedirect'), 'SignedInRedirect');
const LoginForm = screen(() => import('~/signin/LoginForm'), 'LoginForm');
const LoginPage = screen(() => import('~/signin/LoginPage'), 'LoginPage');
const NewLoginRedirect = screen(() => import('~/signin/NewLoginRedirect'), 'NewLoginRedirect');

/** Every address and its screen. A screen is loaded when it is first shown; a new one is a new row. */
export const ROUTES: RouteRow[] = [
  { path: '/signedin', Screen: SignedInRedirect },
  { path: '/loginform', isPublic: true, Screen: LoginForm },
  { path: '/newlogin', isPublic: true, Screen: NewLoginRedirect },
  { path: '/login', isPublic: true, Screen: LoginPage },
];
