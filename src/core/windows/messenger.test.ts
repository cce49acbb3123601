/*
 * Tests the messenger by dispatching message events on the test's own window and recording what
 * fake pages receive through `postMessage`. `listen` keeps the current messenger so that it can be
 * removed after each test; one left behind would go on hearing the events of later tests.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Messenger } from './messenger';

const GAMES = 'https://games.example';

/**
 * `postMessage` is the one method that the messenger calls on another window, so the fake page
 * needs nothing else.
 */
const pageAt = () =>
  ({ postMessage: vi.fn() }) as unknown as Window & { postMessage: ReturnType<typeof vi.fn> };

/**
 * Text is sent unchanged, which lets a test send invalid JSON; other values become JSON text, as
 * the messenger expects.
 */
function speak(source: Window, message: unknown, origin = GAMES) {
  const data = typeof message === 'string' ? message : JSON.stringify(message);
  const event = new MessageEvent('message', { data, origin });
  // `MessageEvent` only accepts a real window as `source`.
  Object.defineProperty(event, 'source', { value: source });
  window.dispatchEvent(event);
}

let messenger: Messenger | undefined;
function listen(...args: ConstructorParameters<typeof Messenger>) {
  messenger = new Messenger(...args);
  messenger.init();
  return messenger;
}
afterEach(() => messenger?.remove());

test('only the first handler of a message is called, and only for pages of the expected origin', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  const game = pageAt();
  const games = listen([GAMES]);
  games.addOnReceiveMessage('score', first);
  games.addOnReceiveMessage('score', second);

  // Two of these five reach the handler: the first with 7, the second with `{}` in place of the
  // missing param. The text "null" is valid JSON, but is read as an empty message, for which no
  // handler is found.
  speak(game, { message: 'score', param: 7 });
  speak(game, { message: 'score' });
  speak(game, { message: 'score', param: 8 }, 'https://evil.example');
  speak(game, 'no JSON');
  speak(game, 'null');

  expect(first.mock.calls.map(([param]) => param)).toEqual([7, {}]);
  expect(second).not.toHaveBeenCalled();
});

test('a messenger for one window ignores other windows of the same origin', () => {
  const handler = vi.fn();
  const [own, other] = [pageAt(), pageAt()];
  listen([GAMES], () => own).addOnReceiveMessage('done', handler);
  speak(other, { message: 'done' });
  speak(own, { message: 'done' });
  expect(handler).toHaveBeenCalledExactlyOnceWith({}, { window: own, origin: GAMES });
});

test('sendMessage answers the page that has sent the first message', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const [first, late] = [pageAt(), pageAt()];
  const games = listen([GAMES]);
  // Nobody has sent anything yet, so there is no default receiver and the call only warns.
  games.sendMessage('unknown', 1);
  expect(warn).toHaveBeenCalledOnce();

  // No handler is registered for "hello", yet its sender is remembered, because that happens
  // before the handler is looked up. The later page does not replace it.
  speak(first, { message: 'hello' });
  speak(late, { message: 'hello' });
  games.sendMessage('welcome', { name: 'Ana' });
  expect(first.postMessage).toHaveBeenCalledExactlyOnceWith(
    '{"message":"welcome","param":{"name":"Ana"}}',
    GAMES,
  );
  expect(late.postMessage).not.toHaveBeenCalled();
});
