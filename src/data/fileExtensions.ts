export interface FileTypeCategory {
  id: string;
  /** in lower case, without the dot */
  extensions: readonly string[];
  /** label key, for the types that an activity can accept from learners */
  label?: string;
  isAcitivityUpload?: true;
}

const TEXT = ['doc', 'docx', 'rtf', 'txt'];
const SPREADSHEET = ['csv', 'xls', 'xlsx'];
const PRESENTATION = ['pdf', 'ppt', 'pptx'];
const AUDIO = ['aac', 'm4a', 'mp3', 'wav'];
const VIDEO = ['avi', 'm4v', 'mov', 'mp4', 'mpeg', 'ogg', 'webm', 'wmv'];
const IMAGE = ['jpeg', 'jpg', 'png', 'bmp'];

/** A file type that an activity can accept from learners. */
const handedIn = (id: string, name: string, extensions: string[]): FileTypeCategory => ({
  id,
  extensions,
  label: `vyx.admin;fileExtensions.${name}`,
  isAcitivityUpload: true,
});

const kind = (id: string, extensions: string[]): FileTypeCategory => ({ id, extensions });

/** Keep the first seven keys, because stored activities contain them. */
export const FILE_EXTENSIONS = {
  apresentacao: handedIn('apresentacao', 'Presentations', PRESENTATION),
  audio: handedIn('audio', 'Audio', AUDIO),
  imagem: handedIn('imagem', 'Images', ['bmp', 'gif', 'jpeg', 'jpg', 'png']),
  planilha: handedIn('planilha', 'Spreadsheets', SPREADSHEET),
  texto: handedIn('texto', 'Texts', TEXT),
  video: handedIn('video', 'Videos', VIDEO),
  zip: handedIn('zip', 'CompressedFile', ['rar', 'zip']),
  images: kind('images', IMAGE),
  imagesWithGif: kind('imagesWithGif', [...IMAGE, 'gif']),
  imagesWithIco: kind('imagesWithIco', [...IMAGE, 'ico']),
  onlyPng: kind('onlyPng', ['png']),
  compressedFile: kind('compressedFile', ['zip', 'rar']),
  onlyZip: kind('onlyZip', ['zip']),
  presentation: kind('presentation', PRESENTATION),
  spreadsheet: kind('spreadsheet', SPREADSHEET),
  text: kind('text', TEXT),
  audioCompleted: kind('audios', [...AUDIO, ...VIDEO]),
  audios: kind('audios', AUDIO),
  videos: kind('videos', VIDEO),
  stylesheets: kind('stylesheet', ['css', 'scss', 'sass']),
};
