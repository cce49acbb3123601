/*
 * Checks small display, dialog and button components as people meet them: by role, accessible
 * name, keyboard and mouse. Each test draws its component with `drawInApp` and shares no state
 * with the others except the clock, which the spinner test replaces and `afterEach` restores even
 * if that test fails.
 */
import { act, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { loadFallbackLabels } from '~/core/translation/fallbackLabels';
import { barriers, drawInApp } from '../../../../tests/drawInApp';
import { CardButtonGroup } from '../buttons/CardButtonGroup';
import { Help } from '../dialogs/Help';
import { MessageAlert } from './MessageAlert';
import { ProgressBar } from './ProgressBar';
import { Spinner } from './Spinner';

afterEach(() => vi.useRealTimers());

test('a spinner shows another text every five seconds', async () => {
  await loadFallbackLabels('vyx.ui.waiting1', 'en-US');
  vi.useFakeTimers();
  drawInApp(<Spinner showWaitingMessages />);
  // Each round reads the text before it moves the clock, so the first entry is the empty text at 0
  // ticks. The fifth read comes after 4 ticks, where 4 % 4 = 0 brings up `vyx.ui.waiting1` for the
  // first time; the messages therefore start with the second one.
  const texts = Array.from({ length: 5 }, () => {
    const text = screen.getByRole('status').textContent;
    act(() => void vi.advanceTimersByTime(5000));
    return text;
  });
  expect(texts).toEqual([
    '',
    'just a little longer...',
    'still working on it...',
    'please hold on...',
    'one moment, please...',
  ]);
});

// The columns are the given percentage, the text on the bar and `aria-valuenow`. 40.7 is rounded
// down, 130 is limited to 100 only for `aria-valuenow`, and a share that is not a number counts as
// 0.
test.each([
  ['40.7%', '40%', '40'],
  ['130%', '130%', '100'],
  ['NaN%', '0%', '0'],
])('a bar of %s reads %s', (percent, text, value) => {
  drawInApp(<ProgressBar percent={percent} showPercent />);
  const bar = screen.getByRole('progressbar');
  expect([bar.dataset.percent, bar.getAttribute('aria-valuenow')]).toEqual([text, value]);
});

test('a help text opens by keyboard and closes with Escape', async () => {
  const { user } = drawInApp(<Help title="Coins">Spend them in the store.</Help>);
  await user.tab();
  // `textContent` puts title and text together without a space.
  expect(screen.getByRole('tooltip').textContent).toBe('CoinsSpend them in the store.');
  expect(await barriers()).toEqual([]);
  await user.keyboard('{Escape}');
  expect(screen.queryByRole('tooltip')).toBeNull();
});

test('dismissing a message with a click handler also calls that', async () => {
  const act = vi.fn();
  const dismiss = vi.fn();
  const { user } = drawInApp(
    <MessageAlert allowDismiss onDismiss={dismiss} clickHandler={act}>
      Update now
    </MessageAlert>,
  );
  screen.getByRole('button', { name: 'Update now' }).focus();
  await user.keyboard('{Enter}');
  expect(act).toHaveBeenCalledOnce();
  await user.click(await screen.findByRole('button', { name: 'Close' }));
  // The click on "Close" calls both handlers: the click handler for the second time after Enter,
  // `dismiss` for the first.
  expect([act.mock.calls.length, dismiss.mock.calls.length]).toEqual([2, 1]);
  expect(screen.queryByText('Update now')).toBeNull();
});

test('the card clicked last is the active one, not the one selected at first', async () => {
  const { user } = drawInApp(
    <CardButtonGroup
      title="Kind"
      options={[{ label: 'Video' }, { label: 'Reading', selected: true }, { label: 'Forum', disabled: true }]}
    />,
  );
  // `getAllByRole` throws if no card is pressed, so each check also requires an active one.
  const active = () => screen.getAllByRole('button', { pressed: true }).map((card) => card.textContent);
  expect(active()).toEqual(['Reading']);
  await user.click(screen.getByText('Forum'));
  expect(active()).toEqual(['Reading']);
  await user.click(screen.getByText('Video'));
  expect(active()).toEqual(['Video']);
});
