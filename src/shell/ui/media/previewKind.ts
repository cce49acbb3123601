/** Extensions by kind of preview. All other files open in a frame. */
const KINDS = {
  picture: ['jpg', 'jpeg', 'png', 'gif', 'webp', 'avif', 'svg', 'bmp'],
  video: ['avi', 'm4v', 'mov', 'mp4', 'mpeg', 'ogg', 'webm', 'wmv'],
  pdf: ['pdf'],
  document: ['ppt', 'pptx', 'doc', 'docx'],
  sheet: ['xls', 'xlsx'],
  archive: ['zip', 'zipx', 'gz', 'tar', 'rar', '7z'],
} as const;

type PreviewKind = keyof typeof KINDS | 'page';

/**
 * Takes the first kind whose list holds the extension: `docx` gives `document`, `txt` gives
 * `page`. The comparison is exact, so `PDF` or `.pdf` gives `page` too.
 */
export function previewKindOf(extension: string): PreviewKind {
  const found = Object.entries(KINDS).find(([, extensions]) =>
    (extensions as readonly string[]).includes(extension),
  );
  return (found?.[0] as PreviewKind | undefined) ?? 'page';
}
