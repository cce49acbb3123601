/*
 * Draws `Label` inside the app to check editing in place, from switching the mode on to closing
 * it, and the replacement of a part of the text.
 */
import { act, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { setActiveEditor, setLabelEditMode } from '~/core/store/ui';
import { barriers, drawInApp } from '../../../../tests/drawInApp';
import { Button } from '../buttons/Button';
import { Label } from './Label';

test('a text is edited in place without pressing the button that it names', async () => {
  const press = vi.fn();
  const { store, user, address } = drawInApp(
    <Button clickHandler={press}>
      <Label id="vyx.all.points" />
    </Button>,
    '/home?tab=2',
  );
  act(() => void store.dispatch(setLabelEditMode(true)));
  await screen.findByRole('button', { name: 'Close' });
  expect(await barriers()).toEqual([]);

  await user.click(screen.getByText('Points'));
  // The editor's parameters take the place of `tab=2`.
  expect(address()).toBe('/home?editor=label/edit&labelId=vyx.all.points');
  // While an editor is active, the label is drawn as plain text again, although the edit mode is
  // still on.
  act(() => void store.dispatch(setActiveEditor('label/edit')));
  expect(document.querySelector('.Label__editing')).toBeNull();

  act(() => void store.dispatch(setActiveEditor(null)));
  await user.click(screen.getByRole('button', { name: 'Close' }));
  expect(store.getState().ui.labelEditMode).toBe(false);
  // Covers the clicks on the text and on Close, both of which lie inside the button.
  expect(press).not.toHaveBeenCalled();
});

test('Label replaces only the first occurrence, and takes the replacement literally', () => {
  // As a plain replacement string, `$&` would insert the match itself and leave "Continue"
  // unchanged.
  drawInApp(<Label id="vyx.all.continue" replaceFrom="n" replaceTo="$&" />);
  expect(screen.getByText('Co$&tinue')).toBeTruthy();
});
