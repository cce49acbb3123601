/*
 * Describes the fields with which an administrator sets an environment's pictures, theme and menu,
 * as plain data that a form can render. The media fields start from one shared base object and
 * override parts of it. The theme field differs: its choices, preview and warning depend on the
 * store and on the form's current value, so it hands over a hook through `useProps` instead of
 * fixed values. Labels and help texts are translation keys, while the hook translates its own
 * texts.
 */
import { useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import type { FormElement } from '../kit/form/elements';
import { isScreenOffered } from '../rights';
import { editorLink } from './EditorLinkButton';
import type { EnvironmentValues } from './environments';
import { orderThemeOptions, selectThemes, toThemeOption } from './themes';

/** The themes to choose from, with a note if the current one is no longer offered. */
function useThemes() {
  const t = useTranslate();
  const themes = useAppSelector(selectThemes);
  // Without a `control` argument, `useWatch` takes the form from react-hook-form's context, so
  // this hook must run below a form provider.
  const chosen = useWatch<EnvironmentValues>({ name: 'competition_theme__value' });
  const mayAdd = useAppSelector((state) => isScreenOffered(state, 'theme/all'));
  // Two views of the same list are kept: `offered` for choosing, and `all` for looking up the
  // address of whatever is stored.
  const options = useMemo(() => {
    const all = themes.map(toThemeOption);
    return {
      offered: orderThemeOptions(themes),
      // Searches `all` and not `offered`, so that a chosen theme missing from the offer still gets
      // its preview. An unknown id gives undefined.
      addressOf: (id: unknown) => all.find(({ value }) => value === id)?.url,
    };
  }, [themes]);
  // An empty choice counts as offered, so it brings no warning. With 3 and 5 on offer, a chosen 7
  // gives false, and the message appears.
  const isOffered = !chosen || options.offered.some(({ value }) => value === chosen);
  // The memo keeps the same object between renders until a dependency changes. Without the right
  // to the screen, `mayAdd` is false, and spreading false adds neither redirect property.
  return useMemo(
    () => ({
      thumbs: options.offered,
      previewFullUrl: options.addressOf(chosen),
      ...(mayAdd &&
        ({ redirectTo: 'theme/all', redirectLabel: t('vyx.admin.CompetitionFormV2.NewTheme') } as const)),
      messageThumbInactive: isOffered ? undefined : t('vyx.admin.CompetitionFormV2.ThemeHasBeenDiscontinued'),
    }),
    [options, chosen, isOffered, mayAdd, t],
  );
}

/**
 * Gives `competition-background-19.jpg` to `competition-background-24.jpg`, the templates of the
 * environment's background field.
 */
const BACKGROUNDS = [19, 20, 21, 22, 23, 24].map((number) => ({
  path: '_system/competitions',
  filename: `competition-background-${number}.jpg`,
}));

/**
 * Must be spread first in a field, because later properties win: the thumbnail replaces 240 by 95
 * with 54 by 54, and the activity background replaces `path`. `as const` keeps `type` and `tab` as
 * literal types.
 */
const pictureField = {
  tab: 'appearance',
  type: 'InputMediaLibrary',
  path: 'custom',
  showFullUrl: true,
  hideInput: true,
  previewWidth: 240,
  previewHeight: 95,
} as const;

/**
 * Within this module, the name hides the DOM's global `Element` type.
 */
type Element = FormElement<EnvironmentValues, 'appearance'>;

/** Fields for an environment's pictures. The classic and the V2 editor share them. */
export const pictureElements: Element[] = [
  {
    ...pictureField,
    name: 'competition_logo_url',
    called: 'logo_competicao',
    customClass: 'InputMedialLibrary__Field',
    logAction: 'Editar Ambiente - Aparência - Logo do ambiente',
    label: 'vyx.admin.CompetitionFormV2.Logo',
    help: 'vyx.admin.CompetitionFormV2.LogoHelp',
    extensions: FILE_EXTENSIONS.imagesWithGif.extensions,
    convertToFormat: 'png',
  },
  {
    tab: 'appearance',
    type: 'InputThumb',
    name: 'competition_theme__value',
    logAction: 'Editar Ambiente - Aparência - Tema do ambiente',
    label: 'vyx.admin.CompetitionFormV2.CompetitionThemeValue',
    help: 'vyx.admin.CompetitionFormV2.CompetitionThemeValueHelp',
    groupBy: 'category',
    previewWidth: 240,
    previewHeight: 95,
    hideInput: true,
    logThemeSelected: true,
    useProps: useThemes,
  },
  {
    ...pictureField,
    name: 'competition_background_url',
    called: 'background_competicao',
    customClass: 'CompetitionFormV2__MediaLibrary InputMedialLibrary__Field',
    logAction: 'Editar Ambiente - Aparência - Plano de fundo do ambiente',
    label: 'vyx.admin.CompetitionFormV2.Background',
    help: 'vyx.admin.CompetitionFormV2.BackgroundHelp',
    extensions: FILE_EXTENSIONS.images.extensions,
    convertToFormat: 'jpg',
    templateLibraryFiles: BACKGROUNDS,
  },
  {
    ...pictureField,
    name: 'competition_thumbnail_url',
    called: 'thumbnail_competicao',
    customClass: 'CompetitionFormV2__ThumbnailUrl',
    logAction: 'Editar Ambiente - Aparência - Miniatura do ambiente',
    label: 'vyx.admin.CompetitionFormV2.CompetitionThumbnailLabel',
    help: 'vyx.admin.CompetitionFormV2.CompetitionThumbnailHelp',
    extensions: FILE_EXTENSIONS.images.extensions,
    convertToFormat: 'png',
    previewWidth: 54,
    previewHeight: 54,
    roundedPreview: true,
  },
  {
    ...pictureField,
    name: 'activity_player_background_url',
    customClass: 'InputMedialLibrary__Field',
    logAction: 'Editar Ambiente - Aparência - Plano de fundo das atividades',
    label: 'vyx.admin.CompetitionFormV2.ActivityBackground',
    help: 'vyx.admin.CompetitionFormV2.ActivityBackgroundHelp',
    path: 'custom/atividades',
    called: 'BG',
    extensions: FILE_EXTENSIONS.images.extensions,
    convertToFormat: 'jpg',
    showMediaLibrary: true,
  },
];

/** A button that opens the editor of the environment's menu. */
export const menuLink = (label: string): Element => ({
  tab: 'appearance',
  ...editorLink({
    label,
    command: 'menuManagement/edit',
    event: 'Aparência - Gerenciar Menu',
    needs: 'enable_competition_menu_management__enabled',
  }),
});
