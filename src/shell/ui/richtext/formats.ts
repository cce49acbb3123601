import type Squire from 'squire-rte';

/** One button of the toolbar. Texts are keys under `vyx.admin.RichText.`. */
export interface Format {
  text: string;
  icon: string;
  /** elements around the caret that show the button pressed */
  tags?: string[];
  apply: (editor: Squire) => void;
  /** what a press on the pressed button does */
  remove?: (editor: Squire) => void;
}

/** Turns an inline format on and off. Texts from elsewhere may use the second of the two elements. */
function inline(text: string, icon: string, tag: string, sameAs: string[] = []): Format {
  return {
    text,
    icon,
    tags: [tag, ...sameAs],
    apply: (editor) => editor.changeFormat({ tag }, null),
    remove: (editor) => {
      for (const each of [tag, ...sameAs]) editor.changeFormat(null, { tag: each }, undefined, true);
    },
  };
}

const align = (text: string, icon: string, side: string): Format => ({
  text,
  icon,
  apply: (editor) => editor.setTextAlignment(side),
});

/** The buttons in groups, as they stand in the toolbar. */
export const FORMATS: Format[][] = [
  [
    inline('Bold', 'bold', 'B', ['STRONG']),
    inline('Italic', 'italic', 'I', ['EM']),
    inline('Underline', 'underline', 'U'),
    inline('Strike', 'strikethrough', 'S', ['DEL', 'STRIKE']),
  ],
  [
    {
      text: 'BulletList',
      icon: 'list-ul',
      tags: ['UL'],
      apply: (editor) => editor.makeUnorderedList(),
      remove: (editor) => editor.removeList(),
    },
    {
      text: 'NumberedList',
      icon: 'list-ol',
      tags: ['OL'],
      apply: (editor) => editor.makeOrderedList(),
      remove: (editor) => editor.removeList(),
    },
  ],
  [
    align('AlignLeft', 'align-left', 'left'),
    align('AlignCenter', 'align-center', 'center'),
    align('AlignRight', 'align-right', 'right'),
  ],
];

export const CLEAR_FORMAT: Format = {
  text: 'Clear',
  icon: 'eraser',
  apply: (editor) => editor.removeAllFormatting(),
};

export const BLOCK_TAGS = ['P', 'H1', 'H2', 'H3'];

/** Makes the paragraphs of the selection headings, or paragraphs again. */
export function changeBlocks(editor: Squire, tag: string) {
  editor.modifyBlocks((content) => {
    for (const block of Array.from(content.children)) {
      if (![...BLOCK_TAGS, 'DIV', 'H4', 'H5', 'H6'].includes(block.nodeName)) continue;
      const changed = document.createElement(tag);
      for (const { name, value } of Array.from(block.attributes)) changed.setAttribute(name, value);
      changed.append(...block.childNodes);
      block.replaceWith(changed);
    }
    return content;
  });
  editor.focus();
}
