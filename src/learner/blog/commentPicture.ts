const MARK = '%|||%';

/** Comments come from other people, so only addresses of pictures may be used as a picture's source. */
const PICTURE = /^(data:image\/|https?:\/\/)/i;

/** The service stores a comment as a single text, with the picture after a mark. */
export const joinPicture = (text: string, picture: string) => (picture ? text + MARK + picture : text);

export function splitPicture(comment: string): { text: string; picture?: string } {
  const [text = '', picture = ''] = comment.split(MARK);
  return { text, picture: PICTURE.test(picture) ? picture : undefined };
}
