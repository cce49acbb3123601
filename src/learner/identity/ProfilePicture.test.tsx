/*
 * Checks that `ProfilePicture` changes to the default picture once its hidden image reports an
 * error.
 */
import { fireEvent } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { WindowSizeProvider } from '~/shell/theme/WindowSizeProvider';
import { drawInApp } from '../../../tests/drawInApp';
import { ProfilePicture } from './ProfilePicture';

// Gives the default picture a fixed address to look for. Vitest moves this call above the imports,
// so the component already receives the replacement.
vi.mock('./defaultPicture.svg', () => ({ default: '/neutral.svg' }));

test('people whose picture is missing in the file store get the neutral picture', () => {
  drawInApp(
    <WindowSizeProvider>
      <ProfilePicture avatar="https://example.com/f.png" />
    </WindowSizeProvider>,
  );
  // A function, because the style must be read again after the error.
  const shown = () => document.querySelector<HTMLElement>('.ProfilePicture')!.style.backgroundImage;
  expect(shown()).toContain('example.com/f.png');
  fireEvent.error(document.querySelector('img')!);
  expect(shown()).toContain('/neutral.svg');
});
