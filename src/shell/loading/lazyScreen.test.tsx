/*
 * Follows a screen from a failed request to its arrival, with and without `meanwhile`, because
 * `lazyScreen` starts with `Arriving` in one case and with React's `lazy` in the other.
 */
import { act, render, screen } from '@testing-library/react';
import { Suspense } from 'react';
import { expect, test, vi } from 'vitest';
import { setOnline } from '../../../tests/world';
import { lazyScreen } from './lazyScreen';

test.each([
  ['a screen', 'it is coming'],
  ['a part of one', undefined],
])(
  '%s whose file can’t be loaded says so in its place, and opens once the network is back',
  async (_, meanwhile) => {
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    const load = vi.fn(async () => ({ Module: () => <p>the module</p> }));
    // Only the first request fails; later ones get the module from the function above.
    load.mockRejectedValueOnce(new TypeError('Failed to fetch'));
    const Module = lazyScreen(load, 'Module');

    // Must come before rendering, because the message depends on what `isOnline()` returns when it
    // is drawn.
    setOnline(false);
    render(
      <>
        <nav>the frame</nav>
        <Suspense>
          <Module meanwhile={meanwhile} />
        </Suspense>
      </>,
    );
    if (meanwhile) expect(screen.getByText(meanwhile)).toBeTruthy();
    expect((await screen.findByRole('alert')).textContent).toMatch(/sem conexão/);
    expect(screen.getByText('the frame')).toBeTruthy();

    setOnline(true);
    await act(async () => window.dispatchEvent(new Event('online')));
    expect(await screen.findByText('the module')).toBeTruthy();
  },
);
