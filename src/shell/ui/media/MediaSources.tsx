export interface RecordingAddress {
  /** the address without its extension: a recording may be stored in several formats */
  url: string;
  /** an address that serves the file whatever its format, in place of `url` */
  urlApi?: string;
  /** anything that makes browsers fetch a file again that was replaced */
  avoidCache?: string;
}

interface MediaSourcesProps extends RecordingAddress {
  /** what the browser is told of each extension, the first choice first */
  formats: Record<string, string>;
  /** the extension with which it was uploaded */
  extension?: string;
  /** seconds from which it plays */
  start?: number;
  /** none of them can be played */
  onMissing: () => void;
}

/** The addresses of one recording. The browser reads the head of each until it finds one that it can play. */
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
