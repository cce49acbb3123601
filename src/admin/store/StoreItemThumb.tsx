/*
 * Draws a picture as a background, quoting its address so that spaces or brackets cannot end
 * `url()`.
 */
import './StoreItemThumb.css';

export const StoreItemThumb = ({ data }: { data: { thumb_url: string } }) => (
  <div className="StoreItemThumb" style={{ backgroundImage: `url(${JSON.stringify(data.thumb_url)})` }} />
);
