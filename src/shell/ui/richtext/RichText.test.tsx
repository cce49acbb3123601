/*
 * Tests the rich text field from the outside: markup goes in through props, direct changes or a
 * paste event, and comes out through `onBlur`. Each test calls `draw`, which renders the field and
 * waits for its editor, and then uses the returned helpers. Calls of the shared `alert` spy are
 * cleared after each test, so one test's refusal doesn't count in the next.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { MemoryRouter } from 'react-router';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { createAppStore } from '~/core/store/store';
import { RichText } from './RichText';

const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
afterEach(() => alert.mockClear());

async function draw(props: Parameters<typeof RichText>[0]) {
  const onBlur = vi.fn();
  const store = createAppStore();
  // Later props override the first ones. `redraw` renders the same tree with the same store, so
  // the field keeps its state instead of mounting again.
  const field = (more = {}) => (
    <Provider store={store}>
      <MemoryRouter>
        <RichText label="Text" onBlur={onBlur} {...props} {...more} />
      </MemoryRouter>
    </Provider>
  );
  const { rerender } = render(field());
  const text = screen.getByRole('textbox', { name: 'Text' });
  // The editor's code loads asynchronously, and the field is busy until then. Changes made earlier
  // would not go through the editor.
  await waitFor(() => expect(text.closest('[aria-busy="false"]')).toBeTruthy());
  return {
    text,
    redraw: (more: object) => rerender(field(more)),
    /** changes the text as typing or pasting would */
    insert: async (markup: string) => {
      text.querySelector('p')?.insertAdjacentHTML('beforeend', markup);
      // Lets callbacks that are queued as microtasks, such as those of mutation observers, run
      // before the test goes on.
      await Promise.resolve();
    },
    // The blur names no element that receives the focus, so it counts as leaving the whole editor.
    leave: () => {
      fireEvent.blur(text);
      return onBlur.mock.lastCall?.[0];
    },
  };
}

const PICTURE = '<img src="data:image/png;base64,iVBORw0KGgo=">';

describe('the field for texts with markup', () => {
  it('refuses embedded pictures and keeps everything else', async () => {
    // The word "base64" in the text must not count as an embedded picture, or the inserted one
    // would be accepted.
    const { insert, leave } = await draw({ value: '<p>About base64</p>' });
    await insert(`, <i>typed</i>${PICTURE} <img src="https://a.example/b.png">`);
    expect(alert).toHaveBeenCalledOnce();
    expect(leave()).toBe('<p>About base64, <i>typed</i> <img src="https://a.example/b.png"></p>');
  });

  it('accepts embedded pictures in a text that already has some', async () => {
    const { insert, leave } = await draw({ value: `<p>${PICTURE}</p>` });
    await insert(PICTURE);
    expect(alert).not.toHaveBeenCalled();
    expect(leave()).toBe(`<p>${PICTURE}${PICTURE}</p>`);
  });

  it('keeps words and structure of pasted text, and drops its styles', async () => {
    const { text, leave } = await draw({ value: '' });
    // The outer `div` contains blocks and is dissolved, while the inner one holds only inline
    // content and becomes a paragraph. Of the attributes, `href`, `colspan` and the alignment
    // stay.
    const pasted = `<style>p{color:#fff}</style><div class="page" style="position:fixed;top:0">
      <h2 id="x">Title</h2><div style="color:#fff;background:#fff">White <span style="font-weight:bold">bold</span></div>
      <p align="center" style="text-align:center;font-size:40px">Centred <a href="https://a.example" style="color:red">link</a></p>
      <table bgcolor="#fff"><tbody><tr><td width="9" colspan="2">Cell</td></tr></tbody></table></div>`;
    fireEvent.paste(text, { clipboardData: { types: ['text/html'], getData: () => pasted } });
    await Promise.resolve();
    expect(leave()).toBe(
      '<h2>Title</h2><p>White <b>bold</b></p>' +
        '<p style="text-align: center;">Centred <a href="https://a.example">link</a></p>' +
        '<table><tbody><tr><td colspan="2">Cell</td></tr></tbody></table>',
    );
  });

  it('returns an unchanged text exactly as stored, and an emptied one as empty', async () => {
    const stored =
      '<style>p{margin:0}</style>Hello <strong>you</strong>\n<center><video src="a.mp4"></video></center>';
    const { text, leave } = await draw({ value: stored });
    expect(leave()).toBe(stored);
    // An emptied editor still holds an empty paragraph, which has to be reported as an empty
    // string.
    text.replaceChildren(document.createElement('p'));
    await Promise.resolve();
    expect(leave()).toBe('');
  });

  it('shows a text that loads late, and later ones only with `ignoreInitializeValueRule`', async () => {
    const { text, redraw } = await draw({ value: '' });
    redraw({ value: '<p>Loaded</p>' });
    expect(text.textContent).toBe('Loaded');
    // The change to "Loaded" was the one that is taken without the flag, so this one is ignored.
    redraw({ value: '<p>Other</p>' });
    expect(text.textContent).toBe('Loaded');
    redraw({ value: '', ignoreInitializeValueRule: true });
    expect(text.textContent).toBe('');
  });
});
