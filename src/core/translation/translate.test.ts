import { expect, test } from 'vitest';
import { setEntity } from '../store/entities';
import { createAppStore } from '../store/store';
import { translateAsync } from './translate';

/** The translation of a key for a company with these labels. */
function textOf(key: string, labels: Record<string, string>, values?: Record<string, unknown>) {
  const store = createAppStore();
  const LABEL = Object.entries(labels).map(([name, text]) => ({ key: name, text }));
  store.dispatch(setEntity('labels', { ROOT: { LABELS: { LABEL } } }));
  return store.dispatch(translateAsync(key, values));
}

test.each([
  ['{{name}}: {{count}} de {{total}}, {{name}}', 'Ana: 0 de {{total}}, Ana'],
  ['{{ name}} {{Name}}', '{{ name}} {{Name}}'],
])('the company’s text "%s" becomes "%s"', async (text, expected) => {
  const values = { name: 'Ana', count: 0, total: '' };
  expect(await textOf('vyx.track.standing', { 'vyx.track.standing': text }, values)).toBe(expected);
});

const PROFILE = 'settings.my.perfil';

test.each([
  ['save', {}, 'My profile'],
  ['guardar', { [PROFILE]: '' }, 'Mi perfil'],
  ['salvar', { [PROFILE]: PROFILE }, 'Meu perfil'],
  // No built-in language uses "Keep it" for "save", so the language of the company's texts is unknown, and
  // the browser's language, English, is used.
  ['Keep it', {}, 'My profile'],
])('a missing text is built in, in the language whose word for "save" is "%s"', async (save, own, text) => {
  expect(await textOf(PROFILE, { 'vyx.all.save': save, ...own })).toBe(text);
});

test('a key without any text gives an empty text', async () => {
  expect(await textOf('vyx.all.nowhere', {})).toBe('');
});

test('a company’s other word for "save" doesn’t change the language of missing texts', async () => {
  const store = createAppStore();
  const LABEL = [
    { key: 'vyx.all.save', text: 'Keep it' },
    { key: 'vyx.all.back', text: 'Voltar' },
  ];
  store.dispatch(setEntity('labels', { ROOT: { LABELS: { LABEL } } }));
  // The company's own word for "save" does not show the language of its texts, but "Voltar" for "back" is
  // Portuguese.
  expect(await store.dispatch(translateAsync(PROFILE))).toBe('Meu perfil');
  store.dispatch(setEntity('user', { result: { languageId: 'es-ES' } }));
  expect(await store.dispatch(translateAsync(PROFILE))).toBe('Mi perfil');
});

test('before any text has loaded, texts are in the browser’s language', async () => {
  expect(await createAppStore().dispatch(translateAsync(PROFILE))).toBe('My profile');
});
