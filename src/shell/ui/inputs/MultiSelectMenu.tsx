/*
 * Draws the menu of a multi-select list, keeping only the entries near the scroll position in the
 * page. The caller owns the entries, the highlight and the listbox props; the virtualizer turns
 * the scroll position into a few indexes with offsets, and each index is looked up in `entries`. A
 * changed highlight scrolls its entry into the rendered range. With no entries, one disabled
 * option says that nothing was found.
 */
import { useVirtualizer } from '@tanstack/react-virtual';
import { type ComponentProps, useEffect, useRef } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '../display/classNames';
import type { MultiSelectOption } from './AnimatedMultiSelect';
import type { useOptionList } from './useOptionList';

interface MultiSelectMenuProps extends ComponentProps<'div'> {
  entries: MultiSelectOption[];
  isChosen: (option: MultiSelectOption) => boolean;
  highlightedIndex: number;
  optionProps: ReturnType<typeof useOptionList<MultiSelectOption>>['optionProps'];
}

const USUAL_HEIGHT = 44;

/** Renders only the visible entries, because a list may contain all people of a company. */
export function MultiSelectMenu(props: MultiSelectMenuProps) {
  const { entries, isChosen, highlightedIndex, optionProps, ...listbox } = props;
  const t = useTranslate();
  const contentRef = useRef<HTMLDivElement>(null);
  const virtualizer = useVirtualizer({
    count: entries.length,
    // The scrolling element is the listbox `div`, whose ref belongs to the caller, so it is found
    // as the parent of the content `div`. An element between the two would be taken for the
    // scrolling one.
    getScrollElement: () => contentRef.current?.parentElement ?? null,
    // Applies to an entry until `measureElement` has measured it. For example, 100 unmeasured
    // entries give a content height of 4400px, and the entry with index 10 starts at 440px.
    estimateSize: () => USUAL_HEIGHT,
    overscan: 8,
  });

  // Needed because a highlighted entry outside the rendered range has no element in the page. A
  // negative index means that nothing is highlighted, so the list stays where it is.
  useEffect(() => {
    if (highlightedIndex >= 0) virtualizer.scrollToIndex(highlightedIndex);
  }, [virtualizer, highlightedIndex]);

  return (
    <div {...listbox} role="listbox" aria-multiselectable className="MultiSelectBox__entries Popup">
      <div ref={contentRef} role="presentation" style={{ height: virtualizer.getTotalSize() }}>
        {virtualizer.getVirtualItems().map(({ index, start }) => {
          const item = entries[index]!;
          // `measureElement` reads `data-index` to know which entry it has measured, so the two
          // belong together. Size and position are stated because the page holds only some of the
          // entries.
          return (
            // biome-ignore lint/a11y/useFocusableInteractive: the focus stays in the text field
            <div
              key={item.value}
              {...optionProps({ item, index, ref: virtualizer.measureElement })}
              data-index={index}
              role="option"
              aria-selected={isChosen(item)}
              aria-setsize={entries.length}
              aria-posinset={index + 1}
              className={classNames(
                'MultiSelectBox__entry Popup__entry',
                index === highlightedIndex && 'Popup__entry--active',
              )}
              style={{ translate: `0 ${start}px` }}
            >
              {item.label}
            </div>
          );
        })}
      </div>
      {!entries.length && (
        <div className="Popup__none" role="option" aria-disabled aria-selected={false} tabIndex={-1}>
          {t('vyx.ui.autocompletenonefound')}
        </div>
      )}
    </div>
  );
}
