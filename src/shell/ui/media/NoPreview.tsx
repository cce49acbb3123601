import { tellFailure } from '~/core/http/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { Button } from '../buttons/Button';
import { downloadFile, openFile } from './openFile';

const TRY_THE_BROWSER = 'Clique no link abaixo para tentar visualizar pelo navegador ou fazer o download:';

/** Not translated: these texts are the same in every language. */
const WORDS = {
  document: ['Não é possível pré-visualizar este arquivo docx.', TRY_THE_BROWSER],
  sheet: ['Não é possível pré-visualizar este arquivo.', TRY_THE_BROWSER],
  archive: ['Não é possível pré-visualizar este arquivo.', 'Clique no link abaixo para fazer o download:'],
};

interface NoPreviewProps {
  kind: keyof typeof WORDS;
  media: string;
  fileName?: string;
}

/** Message for a file without a preview, with buttons to open or download it. */
export function NoPreview({ kind, media, fileName }: NoPreviewProps) {
  const dispatch = useAppDispatch();
  const take = () => (kind === 'archive' ? downloadFile(media, fileName) : openFile(media));
  return (
    <div className="PreviewMedia__nopreview text-semibold">
      {WORDS[kind].map((words) => (
        <p key={words}>{words}</p>
      ))}
      <Button
        type="4"
        clickHandler={() => take().catch((error) => dispatch(tellFailure(error, 'vyx.ui.loadfailed')))}
      >
        Clique aqui
      </Button>
    </div>
  );
}
