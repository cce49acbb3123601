/*
 * Checks the helpers that take names, extensions and video ids out of addresses, and the check of
 * a file name against accepted extensions. The tables pair an input with its expected result, and
 * no test depends on another.
 */
import { expect, test } from 'vitest';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { isAcceptedFile } from './acceptedFiles';
import { lastHttpUrl, youtubeVideoId } from './fileAddresses';
import { fileExtension, fileNameOf, stripFileExtension, uniqueFileName } from './fileNames';

// The query is cut off before the split at slashes, so `?token=a/b.c` doesn't turn the name into
// `b.c`. A fragment stays in the name, but the extension pattern skips it: `guide.pdf#page=2`
// gives `pdf`.
test.each([
  ['https://files.example/a.b/Aula #1.PDF', 'Aula #1.PDF', 'pdf'],
  ['https://files.example/video.mp4?token=a/b.c', 'video.mp4', 'mp4'],
  ['https://files.example/guide.pdf#page=2', 'guide.pdf#page=2', 'pdf'],
  ['https://files.example/folder', 'folder', ''],
])('the address %s gives a file name and its extension', (address, name, extension) => {
  expect(fileNameOf(address)).toBe(name);
  expect(fileExtension(address)).toBe(extension);
});

test('stripFileExtension removes the file’s extension and query, and leaves the host alone', () => {
  expect(stripFileExtension('https://files.example/a/intro.mp4?x=1')).toBe('https://files.example/a/intro');
  // The pattern allows only letters and digits between the dot and the end, so `.example/intro`
  // doesn't match.
  expect(stripFileExtension('https://files.example/intro')).toBe('https://files.example/intro');
});

// `/live/` counts only on youtube.com, while `/watch?v=` and `/shorts/` count on any host. With
// `/shorts/Abc?v=2` the path wins over the query, and of two `v=` the first is taken.
test.each([
  ['https://video.example/watch?v=abc&t=10', 'abc'],
  ['https://video.example/shorts/xyz', 'xyz'],
  ['https://video.example/watch?feature=share&v=a-b_1#t=10', 'a-b_1'],
  ['https://youtu.be/a-b_2?si=share', 'a-b_2'],
  ['https://www.youtube.com/live/Abc?feature=share', 'Abc'],
  ['https://www.youtube.com/watch_popup?v=Abc', 'Abc'],
  ['https://m.youtube.com/?app=desktop&v=Abc', 'Abc'],
  ['https://www.youtube.com/shorts/Abc?v=2', 'Abc'],
  ['https://www.youtube.com/watch?v=Abc&next=/watch?v=Xyz', 'Abc'],
  ['https://files.example/film.mp4?v=3', null],
  ['https://other.example/live/abc', null],
  ['https://other.example/film', null],
  ['', null],
])('the video of "%s" is %s', (address, id) => expect(youtubeVideoId(address)).toBe(id));

test('lastHttpUrl returns the last address of several joined ones', () => {
  expect(lastHttpUrl('https://a.example/https://b.example/c')).toBe('https://b.example/c');
  // With one address, the first and last `http` are at the same place, so nothing is cut.
  expect(lastHttpUrl('https://a.example')).toBe('https://a.example');
});

test('uniqueFileName works without a name and a company', () => {
  expect(uniqueFileName('logo', 'aurora')).toMatch(/^logo_aurora_\d+$/);
  // Absent parts are dropped before joining, so no underscore precedes the time.
  expect(uniqueFileName()).toMatch(/^\d+$/);
});

// A bare `jpg` has no dot, so its extension is empty and not in the list.
test.each([
  ['Foto.JPG', 'images', true],
  ['dance.gif', 'images', false],
  ['dance.gif', 'imagesWithGif', true],
  ['jpg', 'images', false],
] as const)('the file %s is accepted among %s: %s', (name, kind, isAccepted) =>
  expect(isAcceptedFile(name, FILE_EXTENSIONS[kind].extensions)).toBe(isAccepted),
);
