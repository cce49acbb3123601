/*
 * Draws `Button` through `drawInApp` and checks what other code depends on: its exact class
 * string, the page stored before a link opens, and which clicks reach a handler. The table of
 * props covers the looks without any click, while the later tests act through mouse and keyboard.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { drawInApp } from '../../../../tests/drawInApp';
import { Button, type ButtonProps } from './Button';

const ROUTE_1 = 'Button text-bold bg-color-1 border-color-1 color-light';
const ROUTE_2 = 'Button text-bold bg-color-2 border-color-2 color-light';

test.each<[ButtonProps, string]>([
  [{}, ROUTE_2],
  [{ link: '/home' }, ROUTE_1],
  [{ link: '' }, ROUTE_1],
  [{ link: '/menu' }, ROUTE_2],
  [
    {
      grow: 'true',
      size: 'small',
      icon: 'plus',
      isRectangle: true,
      look: 'chosen',
      customClass: 'Own',
      disabled: true,
    },
    'Button Button--grow Button--sm Button--icon--label Rectangle text-bold color-light border-color-4 bg-color-4 Own Button--disabled',
  ],
  [
    { size: 'tiny', look: 'danger', disabled: 'yes' },
    'Button Button--xs text-bold color-light Button--danger',
  ],
])('%j has the classes that style sheets aim at', (props, classes) => {
  // The page is `/home/track`, so the link `/home` is a prefix of it and gives colour 1, while
  // `/menu` isn't and gives colour 2.
  drawInApp(
    <Button testId="button" {...props}>
      Go
    </Button>,
    '/home/track',
  );
  // Compares the whole string, so a changed order of classes fails as well.
  expect(screen.getByTestId('button').className).toBe(classes);
});

test('a link remembers the page before, and calls `clickHandler` only with `callClickHandlerOnAddAction`', async () => {
  const handler = vi.fn();
  const { user, address } = drawInApp(
    <>
      <Button link="/menu" clickHandler={handler}>
        Menu
      </Button>
      <Button link="/home" clickHandler={handler} callClickHandlerOnAddAction>
        Home
      </Button>
    </>,
    '/competition/7?tab=2',
  );
  await user.click(screen.getByRole('link', { name: 'Menu' }));
  expect([address(), localStorage.getItem('redirectTo'), handler.mock.calls.length]).toEqual([
    '/menu',
    '/competition/7?tab=2',
    0,
  ]);

  // Both buttons share `handler`, so the count of 1 below comes from this key press alone.
  screen.getByRole('link', { name: 'Home' }).focus();
  await user.keyboard('{Enter}');
  expect([address(), handler.mock.calls.length]).toEqual(['/home', 1]);
});

test('any truthy `disabled` blocks the click, and `stopPropagation` keeps it from surrounding elements', async () => {
  const handler = vi.fn();
  const around = vi.fn();
  const { user } = drawInApp(
    // biome-ignore lint/a11y: stands for a card that acts as a whole
    <div onClick={around}>
      <Button disabled="waiting" stopPropagation clickHandler={handler}>
        Send
      </Button>
    </div>,
  );
  // The click bubbles from the text to the button, whose `press` stops it before looking at
  // `disabled`. In the opposite order, a blocked click would still reach `around`.
  await user.click(screen.getByText('Send'));
  expect(handler).not.toHaveBeenCalled();
  expect(around).not.toHaveBeenCalled();
});
