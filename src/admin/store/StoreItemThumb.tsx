import './StoreItemThumb.css';

/** An item's small picture, as a list shows it. */
export const StoreItemThumb = ({ data }: { data: { thumb_url: string } }) => (
  <div className="StoreItemThumb" style={{ backgroundImage: `url(${JSON.stringify(data.thumb_url)})` }} />
);
