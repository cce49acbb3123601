/*
 * Drives `Dropdown` with Tab, keys and clicks, and reads the outcome from the focus, the roles and
 * the callbacks. A closed menu stays in the document, so the tests look for it by role, which
 * leaves out hidden elements.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { barriers, drawInApp } from '../../../../tests/drawInApp';
import { Dropdown } from './Dropdown';

const toggle = (name = 'Actions') => screen.getByRole('button', { name });
const focused = () => document.activeElement?.textContent;

test('by keyboard, people open the menu, choose an entry, and are back at its button', async () => {
  const copy = vi.fn();
  const { user } = drawInApp(
    <Dropdown
      button="Actions"
      menuItems={[
        { label: 'Edit' },
        { type: 'divider' },
        { label: 'Copy', onClick: copy },
        { label: 'Delete' },
      ]}
    />,
  );
  await user.tab();
  await user.keyboard('{Enter}');
  expect([focused(), toggle().getAttribute('aria-expanded')]).toEqual(['Edit', 'true']);
  expect(await barriers()).toEqual([]);

  await user.keyboard('{ArrowUp}');
  expect(focused()).toBe('Delete');
  // From Delete, the first press wraps round to Edit. The second reaches Copy, because the divider
  // has no `menuitem` role and is skipped.
  await user.keyboard('{ArrowDown}{ArrowDown}{Enter}');
  expect(copy).toHaveBeenCalledOnce();
  expect(screen.queryByRole('menu')).toBeNull();
  expect(document.activeElement).toBe(toggle());

  await user.keyboard('{ArrowDown}{Escape}');
  expect(screen.queryByRole('menu')).toBeNull();
  expect(document.activeElement).toBe(toggle());
});

test('a disabled entry does nothing and leaves the menu open; a press beside it closes it', async () => {
  const publish = vi.fn();
  const { user } = drawInApp(
    <>
      <Dropdown button="Actions" menuItems={[{ label: 'Publish', disabled: true, onClick: publish }]} />
      <p>Beside</p>
    </>,
  );
  await user.click(toggle());
  await user.click(screen.getByRole('menuitem', { name: 'Publish' }));
  expect(publish).not.toHaveBeenCalled();
  await user.click(screen.getByText('Beside'));
  expect(screen.queryByRole('menu')).toBeNull();
});

test('an entry may hold a menu of its own, and Tab stops once at each entry', async () => {
  const open = vi.fn();
  const tracks = (
    <Dropdown button="Tracks" direction="left" menuItems={[{ label: 'Welcome', onClick: open }]} />
  );
  // Needs an `onClick`: an entry without one gets `tabIndex` -1, and Tab would pass it by.
  const blog = { label: 'Blog', onClick: vi.fn() };
  const { user } = drawInApp(<Dropdown button="Actions" menuItems={[{ label: tracks }, blog]} />);
  await user.tab();
  await user.keyboard('{Enter}');
  await user.tab();
  // The text of the whole entry would include "Welcome" from the closed submenu, so this match
  // means that the submenu's own toggle has the focus.
  expect(focused()).toBe('Tracks');
  await user.tab();
  expect(focused()).toBe('Blog');
  // Up lands on the outer entry, where Enter makes it click the submenu's toggle. A click from
  // code has `detail` 0 and so counts as one by key, which moves the focus to Welcome.
  await user.keyboard('{ArrowUp}{Enter}');
  expect(focused()).toBe('Welcome');
  await user.keyboard('{Enter}');
  expect(open).toHaveBeenCalledOnce();
});
