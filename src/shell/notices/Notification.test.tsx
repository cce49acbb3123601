/*
 * Follows notices from dispatch to removal on a fake clock. The tests dispatch to the store behind
 * a drawn `Notification`, move time on with `pass`, and compare the texts that `shown` finds. A
 * notice needs two timers in turn, one for its display and one for its fading, and it counts as
 * shown until the second has ended.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  addNotificationError,
  addNotificationSuccess,
  addNotificationWithThumb,
} from '~/core/notifications/notices';
import { drawInApp } from '../../../tests/drawInApp';
import { Notification } from './Notification';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function pass(milliseconds: number) {
  // Each step has its own `act`, so that React runs the effect that starts the fade timer before
  // the clock goes on.
  for (let passed = 0; passed < milliseconds; passed += 500) act(() => vi.advanceTimersByTime(500));
}
const shown = () => screen.queryAllByTestId(/^NotificationItem__/).map(({ textContent }) => textContent);

test('each notice disappears after its own time, a long one after the time needed to read it', () => {
  const { store } = drawInApp(<Notification />);
  const long = 'É preciso concluir outro módulo antes deste. '.repeat(3);
  act(() => store.dispatch(addNotificationSuccess('Salvo')));
  pass(1000);
  act(() => {
    store.dispatch(addNotificationSuccess('Enviado'));
    store.dispatch(addNotificationWithThumb('Mão na terra', '20 moedas', '/a.png'));
    store.dispatch(addNotificationError(long));
  });

  // The clock is now at 3500 ms: 'Salvo' was shown for 3000 ms and faded for 500 ms.
  pass(2500);
  expect(shown()).toEqual(['Enviado', 'Mão na terra20 moedas', long]);
  pass(1000);
  expect(shown()).toEqual(['Mão na terra20 moedas', long]);
  // The long text has 135 characters, so it stays for 135 × 60 = 8100 ms instead of 3000 ms before
  // it fades.
  pass(5500);
  expect(shown()).toEqual([]);
});

test('a notice stays while it has the focus, and disappears when it is closed', () => {
  const { store } = drawInApp(<Notification />);
  act(() => store.dispatch(addNotificationError('Sem conexão')));
  const close = screen.getByRole('button');
  act(() => close.focus());
  pass(10_000);
  expect(shown()).toEqual(['Sem conexão']);
  // Closing works although the button still has the focus.
  fireEvent.click(close);
  pass(500);
  expect(shown()).toEqual([]);
});

test('a repeated notice is shown once, and its time starts anew', () => {
  const { store } = drawInApp(<Notification />);
  for (const message of ['Sem rede', 'Não foi salvo', 'Sem rede']) {
    act(() => store.dispatch(addNotificationError(message)));
    pass(1000);
  }
  expect(shown()).toEqual(['Não foi salvo', 'Sem rede']);
});
