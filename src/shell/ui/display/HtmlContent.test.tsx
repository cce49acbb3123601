/*
 * Renders `HtmlContent` and checks two things: which markup survives the cleaning, and where a
 * click on a link leads. The tables hold one case per row, and the kinds `terms` and
 * `privacyNotice` have a test of their own.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { setNavigator } from '~/core/addresses/navigation';
import { HtmlContent } from './HtmlContent';

const drawn = (html: string) =>
  render(<HtmlContent className="text" html={html} />).container.querySelector('.text')!.innerHTML;

// Input and output must be equal, so the rows are written as `innerHTML` gives them back, such as
// `allowfullscreen=""`.
test.each([
  ['layout', '<div style="color: red" class="box"><b>Olá</b></div>'],
  ['a picture', '<img src="https://files.example/a.png" alt="">'],
  [
    'a framed film',
    '<iframe src="https://a.example/1" allowfullscreen="" allow="autoplay *; fullscreen"></iframe>',
  ],
])('HtmlContent keeps %s', (_, html) => expect(drawn(html)).toBe(html));

// The last column is what remains: sometimes the whole element goes, sometimes just an attribute.
// In `allow`, single entries go whatever their case, and ` autoplay` keeps its leading space.
test.each([
  ['a script', '<p>a</p><script>alert(1)</script>', '<p>a</p>'],
  ['an event attribute', '<img src="x" onerror="alert(1)">', '<img src="x">'],
  ['a script address', '<a href="javascript:alert(1)">a</a>', '<a>a</a>'],
  ['a framed script', '<iframe src="javascript:alert(1)"></iframe>', ''],
  ['a framed page of our own', '<iframe src="/#/login?key=1"></iframe>', ''],
  ['a field for passwords', '<p>a<input type="PASSWORD"></p>', '<p>a</p>'],
  ['an element above the page', '<b popover="" id="a">a</b>', '<b id="a">a</b>'],
  [
    'a button for it',
    '<button popovertarget="a" commandfor="a" command="show-modal">a</button>',
    '<button>a</button>',
  ],
  ['the name of a form', '<form name="a"><img name="b"></form>', '<form><img></form>'],
  [
    'a frame’s view of the reader’s place and camera',
    '<iframe src="https://a.example/" name="c" allow="geolocation *; autoplay, Camera"></iframe>',
    '<iframe src="https://a.example/" allow=" autoplay"></iframe>',
  ],
  ['a framed text', '<iframe srcdoc="<script>alert(1)</script>"></iframe>', ''],
])('HtmlContent removes %s', (_, html, left) => expect(drawn(html)).toBe(left));

test('terms have no fields, and a privacy notice no frames either', () => {
  // `own` is the full address of the relative `/policy.pdf` below, because the notice's link must
  // hold the full form.
  const [page, own] = ['https://a.example/policy.pdf', `${window.location.origin}/policy.pdf`];
  const html = `<form action="https://a.example/"><b>a</b><input><textarea></textarea><select></select><button>b</button></form>`;
  const frames = `<iframe src="${page}"></iframe><iframe title="Política" src="/policy.pdf"></iframe><iframe src="javascript:x()"></iframe>`;
  const drawnAs = (kind: 'terms' | 'privacyNotice') =>
    render(<HtmlContent className={kind} kind={kind} html={html + frames} />).container.querySelector(
      `.${kind}`,
    )!.innerHTML;
  // The fields and the form go, but the texts inside the form and the button stay. Of the three
  // frames, the one from another site is left.
  expect(drawnAs('terms')).toBe(`<b>a</b>b<iframe src="${page}"></iframe>`);
  // Frames turn into links here, named by their title or else by their address; the one with a
  // script address leaves nothing.
  expect(drawnAs('privacyNotice')).toBe(
    `<b>a</b>b<a href="${page}">${page}</a><a href="${own}">Política</a>`,
  );
});

test('a link to a new window gets rel="noopener"', () => {
  expect(drawn('<a href="https://a.example" target="help">a</a>')).toContain('rel="noopener"');
});

// `beside` means `window.open`, `within` the app's navigator. `nowhere` calls neither, yet still
// stops the browser's own action.
test.each([
  ['another page', 'https://a.example/b', 'beside', 'https://a.example/b'],
  ['a page of our site', '/help.html', 'beside', '/help.html'],
  ['a route', '#/competition/201', 'within', '/competition/201'],
  ['a route with its whole address', `${window.location.origin}/?v=2#/home`, 'within', '/home'],
  ['a place in the text', '#end', 'nowhere', undefined],
  ['a mail address', 'mailto:ana@a.example', 'by the browser', undefined],
])('a link to %s (%s) opens %s', (_, href, way, target) => {
  // The reset drops calls from earlier rows, which the comparison of all calls below would
  // otherwise include.
  const opened = vi.spyOn(window, 'open').mockReset().mockReturnValue(null);
  const moved = vi.fn();
  setNavigator(moved);
  render(<HtmlContent html={`<a href="${href}" target="_top"><b>Mais</b></a>`} />);

  // The click lands on the `<b>` inside the link, so the link must be found from there.
  // `fireEvent.click` returns false once the default action is prevented.
  const isLeftToBrowser = fireEvent.click(screen.getByText('Mais'));
  expect(isLeftToBrowser).toBe(way === 'by the browser');
  expect(opened.mock.calls).toEqual(way === 'beside' ? [[target, undefined, 'noopener']] : []);
  expect(moved.mock.calls.map(([to]) => to)).toEqual(way === 'within' ? [target] : []);
});
