import './CommentText.css';

const SEPARATOR = '%|||%';

const given = (part: string | undefined) => (part === 'undefined' ? '' : part?.trim());

/** What somebody wrote; a comment made of a picture holds its caption and its address. */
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
