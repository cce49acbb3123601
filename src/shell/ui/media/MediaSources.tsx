export interface RecordingAddress {
  /** address without extension, because a recording may be stored in several formats */
  url: string;
  /** address that serves the file in any format; replaces `url` */
  urlApi?: string;
  /** any new value makes browsers load a replaced file again */
  avoidCache?: string;
}

interface MediaSourcesProps extends RecordingAddress {
  /** media types by extension, preferred ones first */
  formats: Record<string, string>;
  /** extension of the uploaded file */
  extension?: string;
  /** start time in seconds */
  start?: number;
  /** called if the browser can play none of the sources */
  onMissing: () => void;
}

/** Sources of a recording. The browser tries them in order until it can play one. */
export function MediaSources(props: MediaSourcesProps) {
  const { url, urlApi, avoidCache, formats, extension, start, onMissing } = props;
  if (urlApi) return <source src={urlApi} onError={onMissing} />;
  const extensions = Object.keys(formats);
  if (extension && !extensions.includes(extension)) extensions.push(extension);
  const ending = [avoidCache && `?avoidCache=${encodeURIComponent(avoidCache)}`, start && `#t=${start}`]
    .filter(Boolean)
    .join('');
  return extensions.map((format) => (
    <source
      key={format}
      src={`${url.replaceAll('#', '%23')}.${format}${ending}`}
      type={formats[format]}
      onError={format === extensions.at(-1) ? onMissing : undefined}
    />
  ));
}
