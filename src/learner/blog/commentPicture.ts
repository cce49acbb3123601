const MARK = '%|||%';

/** Comments are other people's texts: nothing but a picture may stand where theirs is. */
const PICTURE = /^(data:image\/|https?:\/\/)/i;

/** A comment travels as one text, with its picture behind a mark. */
export const joinPicture = (text: string, picture: string) => (picture ? text + MARK + picture : text);

export function splitPicture(comment: string): { text: string; picture?: string } {
  const [text = '', picture = ''] = comment.split(MARK);
  return { text, picture: PICTURE.test(picture) ? picture : undefined };
}
