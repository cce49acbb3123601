import './CommentText.css';

const SEPARATOR = '%|||%';

const given = (part: string | undefined) => (part === 'undefined' ? '' : part?.trim());

/** The text of a comment; a comment made of a picture holds its caption and its address. */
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
