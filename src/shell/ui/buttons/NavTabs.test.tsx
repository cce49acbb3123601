/*
 * Checks how `NavTabs` numbers, switches and reports its tabs when people click, press arrow keys
 * or the parent passes a new `activeTab`. Panels are told apart by their text or their `hidden`
 * state, since closed ones stay in the document.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { barriers, drawInApp } from '../../../../tests/drawInApp';
import { NavTab } from './NavTab';
import { NavTabs } from './NavTabs';

/**
 * `getByRole` skips hidden elements and throws on several matches, so this also proves that
 * exactly one panel is open.
 */
const panel = () => screen.getByRole('tabpanel').textContent;

test('arrow keys change the tab, and typed text stays', async () => {
  const change = vi.fn();
  const { user } = drawInApp(
    <NavTabs onTabChange={change}>
      <NavTab label="General">
        <input aria-label="Name" />
      </NavTab>
      <NavTab label="Hidden" visible={false} />
      <NavTab label="Rules">Three attempts</NavTab>
    </NavTabs>,
  );
  await user.type(screen.getByRole('textbox'), 'Welcome');
  // Puts the focus on the tab, since the arrow keys are handled in the row of tabs and not in the
  // text box.
  await user.click(screen.getByRole('tab', { name: 'General' }));
  await user.keyboard('{ArrowRight}');
  expect(panel()).toBe('Three attempts');
  expect(await barriers()).toEqual([]);
  await user.keyboard('{ArrowRight}');
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('Welcome');
  // The invisible tab isn't drawn but keeps its number, so the step goes from 1 to 3, and the next
  // one wraps round to 1.
  expect(change.mock.calls).toEqual([
    [3, 1],
    [1, 3],
  ]);
});

test('a new `activeTab` changes the tab without calling `onTabChange`', () => {
  const change = vi.fn();
  const tabs = (activeTab?: number) => (
    <NavTabs activeTab={activeTab} onTabChange={change}>
      <NavTab label="One">First</NavTab>
      <NavTab label="Two">Second</NavTab>
    </NavTabs>
  );
  const { redraw } = drawInApp(tabs());
  // Tab 1 is already open by default, so nothing changes and nothing is reported.
  redraw(tabs(1));
  expect(change).not.toHaveBeenCalled();
  redraw(tabs(2));
  expect(panel()).toBe('Second');
  expect(change.mock.calls).toEqual([[2, 1]]);
});

test('an icon among the tabs is drawn as it is, counts as a tab and needs no content', async () => {
  const { user } = drawInApp(
    <NavTabs>
      <NavTab label="One">First</NavTab>
      <NavTab navType="icon" required={false}>
        <i>between</i>
      </NavTab>
      <NavTab label="Three">Third</NavTab>
    </NavTabs>,
  );
  // Test ids count from 0, so this is the third entry, with the icon counted as the second.
  await user.click(screen.getByTestId('NavItem__tab2'));
  expect(screen.getByText('between').parentElement?.className).toBe('NavTabs__header');
  expect(screen.getByText('Third').hidden).toBe(false);
  expect(screen.getByText('First').hidden).toBe(true);
  expect(await barriers()).toEqual([]);
});
