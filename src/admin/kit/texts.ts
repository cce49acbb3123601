import { useMemo } from 'react';
import { type Translate, useTranslate } from '~/core/translation/translate';

const KEY = /^(vyx\.|general_|enable\.)/;

/** Translates a text if it is a translation key; names from records and signs such as "#" stay unchanged. */
export const textOf = (t: Translate, text: string) => (KEY.test(text) ? t(text) : text);

const isNamed = (entry: unknown): entry is { label: string; help?: unknown } =>
  typeof (entry as { label?: unknown } | null)?.label === 'string';

const translateOption = (t: Translate, option: { label: string; help?: unknown }) => ({
  ...option,
  label: textOf(t, option.label),
  ...(typeof option.help === 'string' && { help: textOf(t, option.help) }),
});

/** Translates the texts among a control's props, including those of its options. */
export function translateProps<Props extends object>(t: Translate, props: Props): Props {
  const translated = Object.entries(props).map(([name, value]) => {
    if (typeof value === 'string') return [name, textOf(t, value)];
    if (!Array.isArray(value)) return [name, value];
    return [name, value.map((entry) => (isNamed(entry) ? translateOption(t, entry) : entry))];
  });
  return Object.fromEntries(translated) as Props;
}

/** Translates a control's props, and does so again only when the props or the language change. */
export function useTranslatedProps<Props extends object>(props: Props): Props {
  const t = useTranslate();
  return useMemo(() => translateProps(t, props), [t, props]);
}
