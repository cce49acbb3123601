/*
 * Checks how a boundary recovers after its children throw. `Pages` passes the router's location
 * key as `visit`, so moving to another page clears the failure. The second test goes through
 * `PageParts` instead, which puts a boundary around each child. `Broken` throws at every
 * rendering, so drawing it again can't succeed.
 */
import { screen } from '@testing-library/react';
import { Route, Routes, useLocation } from 'react-router';
import { expect, test, vi } from 'vitest';
import { drawInApp } from '../../../tests/drawInApp';
import { LoadErrorBoundary } from './LoadErrorBoundary';
import { PageParts } from './PageParts';

function Broken(): never {
  throw new Error('broken');
}

function Pages() {
  const { key } = useLocation();
  return (
    <LoadErrorBoundary visit={key}>
      <Routes>
        <Route path="/broken" element={<Broken />} />
        <Route path="*" element="a good page" />
      </Routes>
    </LoadErrorBoundary>
  );
}

test('a broken page says so, and other pages open', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { go } = drawInApp(<Pages />, '/broken');
  expect(screen.getByRole('alert')).toBeTruthy();
  go('/menu');
  expect(screen.getByText('a good page')).toBeTruthy();
  go('/broken');
  expect(screen.getByRole('alert')).toBeTruthy();
});

test('a part that fails again when it is drawn again offers to load the page again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const openAgain = vi.fn();
  // `openPageAgain` looks this function up when it is called, and would otherwise reload the
  // window.
  vi.stubGlobal('openAgain', openAgain);
  const { user } = drawInApp(
    <PageParts>
      <Broken />
      <p>a good part</p>
    </PageParts>,
  );
  // Sets `isRedrawn` and draws `Broken` again, which fails again. `isRedrawn` outlasts that
  // failure, so the next click loads the page.
  await user.click(screen.getByRole('button'));
  expect(openAgain).not.toHaveBeenCalled();
  await user.click(screen.getByRole('button'));
  expect(openAgain).toHaveBeenCalledOnce();
  expect(screen.getByText('a good part')).toBeTruthy();
  vi.unstubAllGlobals();
});
