/*
 * Checks that the `online` event alone brings back the player of a failed sound.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { drawInApp } from '../../../../tests/drawInApp';
import { AudioPlayer } from './AudioPlayer';

test('a sound that failed loads again when the network returns', () => {
  drawInApp(<AudioPlayer label="Steam wand" url="steam.mp3" />);
  // Fired at the audio element itself, because the player ignores errors of single sources.
  fireEvent.error(screen.getByLabelText('Steam wand'));
  expect(screen.getByRole('alert')).toBeTruthy();
  fireEvent(window, new Event('online'));
  expect(screen.getByLabelText('Steam wand')).toBeTruthy();
});
