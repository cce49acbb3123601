/*
 * Checks which token the support chat is started with for visitors, learners and administrators.
 * The selectors are replaced by ones that read a shared `state`, which each case fills before
 * drawing.
 */
import { act } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawInApp } from '../../../tests/drawInApp';
import { SupportChat } from './SupportChat';

/**
 * Hoisted because `vi.mock` calls run before the module's other code, and their factories refer to
 * this object.
 */
const { state } = vi.hoisted(() => ({ state: { userId: 7 as number | undefined, isEditing: false } }));
vi.mock('./addScript', () => ({ addScript: async () => {} }));
vi.mock('~/core/config', () => ({ appConfig: () => ({ supportChat: { scriptAddress: '/chat.js' } }) }));
vi.mock('~/core/user/editorMode', () => ({
  selectIsEditorModeEnabled: () => state.isEditing,
  selectEditorModePosition: () => 'side',
}));
vi.mock('~/core/store/auth', async (original) => ({
  ...(await original<object>()),
  selectSession: () => state,
}));
vi.mock('~/core/settings', async (original) => ({
  ...(await original<object>()),
  // Each setting's value is its own id, so the token that arrives tells which setting was chosen.
  selectInstanceSetting: (_: unknown, id: string) => ({ enabled: true, value: id }),
}));

const start = vi.fn();
beforeEach(() => {
  vi.useFakeTimers();
  window.supportChatWidget = { start, place: vi.fn(), destroy: vi.fn() };
});
afterEach(() => {
  vi.useRealTimers();
  // Without this, the last call of an earlier case would still be there for the next one.
  start.mockClear();
});

it.each([
  ['a visitor of the application', undefined, false, false, undefined],
  ['a visitor of the sign-in page', undefined, false, true, 'support_chat_token_riridoVid'],
  ['a learner', 7, false, false, 'support_chat_token_riridoVid'],
  ['an administrator at work', 7, true, false, 'support_chat_token'],
])('%s gets the chat meant for them', async (_, userId, isEditing, isSignInPage, token) => {
  Object.assign(state, { userId, isEditing });
  drawInApp(<SupportChat isSignInPage={isSignInPage} />);
  // Passes the chat's delay of 2000 ms and lets the promise of `addScript` settle, all on the fake
  // clock.
  await act(() => vi.advanceTimersByTimeAsync(2000));
  expect(start.mock.lastCall?.[0].token).toBe(token);
});
