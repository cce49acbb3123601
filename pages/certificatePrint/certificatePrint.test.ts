/*
 * Tests the printed certificate from the address to the finished page. The tests put an address
 * into the window, run the page's two entry functions on the markup of the real HTML page, and
 * check the elements. Some addresses come from the application's own builder, so that writer and
 * reader are tested together; others are written by hand, to cover old encodings and foreign
 * content.
 */
import { readFile } from 'node:fs/promises';
import { beforeEach, expect, test } from 'vitest';
import { buildCertificatePrintUrl } from '~/core/certificates/certificatePrintUrl';
import { type AppConfig, setAppConfig } from '~/core/config';
import { addCustomCss, onLoad } from './certificate';

const STORE = 'https://files.example/store';

// The page's code renames and removes elements, and adds links to the head, so each test needs
// fresh markup. The "s" flag lets the dot match line breaks within main.
beforeEach(async () => {
  setAppConfig({ s3: { BASE_BUCKET_URL: STORE } } as AppConfig);
  const page = await readFile('certificates/CertificatePrint.html', 'utf8');
  document.head.innerHTML = '';
  document.body.innerHTML = /<main>.*<\/main>/s.exec(page)![0];
});

const element = (id: string) => document.getElementById(id);

/**
 * Replacing the history entry changes the query without loading a page. The promise of
 * addCustomCss isn't awaited, because it waits for the style sheet's load or error event; the link
 * itself is added before the function first pauses.
 */
function open(address: string) {
  window.history.replaceState(null, '', address);
  addCustomCss(STORE);
  onLoad(STORE);
}

const CERTIFICATE = {
  certificate_id: 3,
  background_url: 'fundo 1.jpg',
  title: '100% café & <leite>',
  text: '{{UserName}} fez 50% de {{TrackName}} &lt;i&gt;hoje&lt;/i&gt;, {{Date}}\nem{{RoundWorkload}}',
};
/**
 * The name contains escaped markup and a placeholder. Both must come out as plain text, while the
 * escaped tags in the certificate's own text become real ones.
 */
const PRINTED = {
  customerId: 'aurora',
  certificate: CERTIFICATE,
  user: { name: '&lt;img src=x&gt; {{Date}}' },
  track: { description: 'A+B & C#' },
  date: '2026-03-05T22:00:00',
  roundWorkload: 90,
};

test('the page shows the certificate that the application has written into the address', () => {
  open(buildCertificatePrintUrl(PRINTED));
  expect(element('lblTitle')?.textContent).toBe('100% café & <leite>');
  // The 90 minutes appear as 01:30:00, the line break as a br element, and the "{{Date}}" within
  // the name isn't filled in.
  expect(element('lblText')?.innerHTML).toBe(
    '<p><b>&amp;lt;img src=x&amp;gt; {{Date}}</b> fez 50% de <b>A+B &amp; C#</b> <i>hoje</i>, <b>05/03/2026</b><br>em<b> 01:30:00 </b></p>',
  );
  expect(element('imgBackground')?.getAttribute('src')).toBe(`${STORE}/aurora/certificados/fundo%201.jpg`);
  expect(element('pnlCertificate')?.className).toBe('CertificatePrintView CertificatePrintView-3');
  expect(document.querySelector('link')?.href).toMatch(`${STORE}/aurora/custom/custom-vyx.css?r=`);
  expect(element('pnlCertificateBack')).toBeNull();
  expect(element('lblErrorMessage')?.hidden).toBe(true);
});

test('a back side without a picture shows its text, and a preview its placeholders', () => {
  const certificate = { ...CERTIFICATE, textVerse: '<ul>\n<li>{{UserName}}</li></ul>' };
  open(buildCertificatePrintUrl({ ...PRINTED, certificate, isPreview: true }));
  expect(element('lblVerseText')?.querySelector('li')?.textContent).toBe('{{UserName}}');
  expect(element('imgVerseBackground')).toBeNull();
  expect(element('pnlCertificateBack')?.className).toContain('CertificatePrintViewBack-3');
});

const BG = `bg=${STORE}/aurora/certificados/a.jpg`;

// In the first row, "%2520" is decoded to "%20" and then to a space. In the second, "%2525"
// becomes "%25" and then "%", while the single "%" after 100 is kept.
test.each([
  ['plain words', 'Ana%2520fez%20tudo', '<p id="lblText">Ana fez tudo</p>'],
  ['what older addresses encoded twice or never', '<p>50%2525 de 100%</p>', '<p>50% de 100%</p>'],
  [
    'what could act',
    '<p style="color: red" onclick="x()">a<script>x()</script><a href="https://a.example/">b</a><input></p>',
    '<p style="color: red">a<a>b</a></p>',
  ],
])('a certificate’s text with %s is shown safely', (_, text, shown) => {
  open(`?certificateId=3&${BG}&text=${text}`);
  // A text that starts with an element turns the receiver itself into lblText. Plain words leave
  // its id alone and get a paragraph inside. Looking for textReceiver first finds the same
  // container in both cases.
  expect((element('textReceiver') ?? element('lblText'))?.innerHTML).toBe(shown);
});

test('a back side shows no picture from elsewhere', () => {
  open(`?certificateId=3&${BG}&text=a&verseText=b&verseUrl=https://evil.example/aurora/certificados/a.jpg`);
  expect(element('lblVerseText')?.textContent).toBe('b');
  expect(element('imgVerseBackground')).toBeNull();
});

// The last address starts with the store's text but lacks the slash after it, which the comparison
// includes.
test.each([
  ['no text', BG],
  ['a background from elsewhere', 'bg=https://evil.example/aurora/certificados/a.jpg&text=a'],
  ['one that only begins like ours', `bg=${STORE}.evil.example/aurora/certificados/a.jpg&text=a`],
])('with %s, the page shows only an explanation', (_, query) => {
  open(`?certificateId=3&${query}`);
  expect(element('lblErrorMessage')?.hidden).toBe(false);
  expect(element('pnlCertificate')?.hidden).toBe(true);
  expect(document.querySelector('link[href*="evil"]')).toBeNull();
});
