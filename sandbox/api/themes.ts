/*
 * Offers the themes of an instance: a fixed list that every instance sees, plus its own exclusive
 * ones. Reading, saving and deleting a single theme work on the instance's own entries alone. A
 * saved theme lives in two places that have to stay in step, the entry in `instance.themes` and
 * the files below the folder that `folderOf` derives from the same id.
 */
import type { Theme } from '../../src/admin/environments/themes';
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { unpacked } from '../kit/unpacked';

const theme = (theme_id: string, name: string, category: string | null): Theme => ({
  theme_id,
  name,
  category,
  exclusive: false,
});

/** Themes for environments. Their files are in the file store. */
const THEMES = [
  theme('vazio', 'Vazio', null),
  theme('temaorvanepadrao', 'Orvane', 'cores'),
  theme('amarelo', 'Amarelo', 'cores'),
  theme('azul', 'Azul', 'cores'),
  theme('cinza', 'Cinza', 'cores'),
  theme('laranja', 'Laranja', 'cores'),
  theme('rosa', 'Rosa', 'cores'),
  theme('roxo', 'Roxo', 'cores'),
  theme('verdePadrao', 'Verde', 'cores'),
  theme('vermelhoPadrao', 'Vermelho', 'cores'),
  theme('cidade_azul', 'Cidade Azul', 'lugares'),
  theme('deserto', 'Deserto', 'lugares'),
  theme('forest', 'Floresta', 'lugares'),
  theme('horizonte', 'Horizonte', 'lugares'),
];

/**
 * Any other value of `onlyExclusive`, or none, gives both kinds, with the instance's own themes
 * first.
 */
const list = {
  'GET /api/:customerId/themes': ({ instance: { themes = [] }, query }: Call) =>
    listOf(query.get('onlyExclusive') === 'true' ? themes : [...themes, ...THEMES]),
};

const folderOf = (themeId: string) => `_system/themes/${themeId}`;

/**
 * Searches only the instance's own themes. The id of a shared theme such as `azul` therefore ends
 * in the refusal, which keeps shared themes from being changed or deleted.
 */
function ownTheme({ instance, param }: Call): Theme {
  const found = instance.themes?.find(({ theme_id }) => theme_id === param('themeId'));
  if (!found) throw nothingFound();
  return found;
}

interface SentTheme {
  name: string;
  category: string;
  file?: File | string;
  /** Only sent when an existing theme is changed. */
  exclusive?: string;
}

async function saveTheme(call: Call) {
  const { instance, files, param, body } = call;
  const theme_id = param('themeId');
  const { name, category, file, exclusive } = body<SentTheme>();
  // The id becomes a folder name, so slashes, spaces and names made only of dots are refused. `\w`
  // covers plain ASCII letters, so `verão` is refused while `verao` passes.
  if (!/^[\w$*+~.()'"!:@-]+$/.test(theme_id) || /^\.+$/.test(theme_id))
    throw refuse(400, 'Um tema precisa de um nome com letras ou números.');
  // A new theme needs an unused name, because the themes of all companies share a folder.
  if (!exclusive && files.list(folderOf(theme_id)).files.length > 0)
    throw refuse(400, 'Já existe um tema com este nome.');
  // Called for its refusal only. It has to come before the first file is saved.
  if (exclusive) ownTheme(call);
  if (file && typeof file !== 'string') {
    // The archive is unpacked completely before the loop starts, so if unpacking fails, no file
    // has been written.
    for (const entry of await unpacked(file)) files.save(`${folderOf(theme_id)}/${entry.name}`, entry.bytes);
    files.save(`${folderOf(theme_id)}/tema.zip`, new Uint8Array(await file.arrayBuffer()));
  }
  // Taking out the old entry first keeps ids unique. A changed theme moves to the end of the list.
  const others = instance.themes?.filter((one) => one.theme_id !== theme_id) ?? [];
  instance.themes = [...others, { theme_id, name, category, exclusive: true }];
  return new Created({ theme_id });
}

export const themes: Family = {
  editors: {
    'competition/edit': list,
    'theme/edit': {
      ...list,
      'GET /api/:customerId/themes/:themeId': (call) => ({ result: ownTheme(call) }),
      'POST /api/:customerId/themes/:themeId': saveTheme,
      'DELETE /api/:customerId/themes/:themeId': (call) => {
        const { theme_id } = ownTheme(call);
        const { instance, files } = call;
        instance.themes = instance.themes?.filter((one) => one.theme_id !== theme_id);
        // The names are relative to the theme's folder, which is why the folder is put in front
        // again for the removal.
        for (const { name } of files.filesBelow(folderOf(theme_id)))
          files.remove(`${folderOf(theme_id)}/${name}`);
      },
    },
  },
};
