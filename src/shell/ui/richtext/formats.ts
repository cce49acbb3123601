import type Squire from 'squire-rte';

/** A button of the toolbar. `text` is the end of a text's key, without `vyx.admin.RichText.`. */
export interface Format {
  text: string;
  icon: string;
  /** the button looks pressed while the caret is inside one of these elements */
  tags?: string[];
  apply: (editor: Squire) => void;
  /** called instead of `apply` while the button looks pressed */
  remove?: (editor: Squire) => void;
}

/**
 * Button for a text format. `sameAs` lists other elements for the same format, which pasted texts may
 * contain.
 */
function inline(text: string, icon: string, tag: string, sameAs: string[] = []): Format {
  return {
    text,
    icon,
    tags: [tag, ...sameAs],
    apply: (editor) => editor.changeFormat({ tag }, null),
    remove: (editor) => {
      for (const each of [tag, ...sameAs]) editor.changeFormat(null, { tag: each });
    },
  };
}

const align = (text: string, icon: string, side: string): Format => ({
  text,
  icon,
  apply: (editor) => editor.setTextAlignment(side),
});

/** Groups of buttons, in the toolbar's order. */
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

/** Turns the selected paragraphs into headings, or back into paragraphs. */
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
