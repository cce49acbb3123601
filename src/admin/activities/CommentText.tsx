import './CommentText.css';

const SEPARATOR = '%|||%';

const given = (part: string | undefined) => (part === 'undefined' ? '' : part?.trim());

/** The text of a comment. The text of a picture comment contains its caption and its address. */
export function CommentText({ text }: { text: string }) {
  if (!text.includes(SEPARATOR)) return text;
  const [caption, address] = text.split(SEPARATOR).map(given);
  return (
    <>
      {caption}
      {address && (
        <>
          <br />
          <img className="CommentList__picture" src={address} alt={caption || ''} />
        </>
      )}
    </>
  );
}
