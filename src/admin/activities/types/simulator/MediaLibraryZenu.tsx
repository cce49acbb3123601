import { useTranslate } from '~/core/translation/translate';
import { RobotMain } from '../../../webSearch/RobotMain';

interface MediaLibraryZenuProps {
  /** addresses of media in use, which are not offered again */
  chosen: string[];
  onChoose: (kind: 'image' | 'video', url: string) => void;
}

/** Searches the web for pictures and videos to add to a scene. */
export function MediaLibraryZenu({ chosen, onChoose }: MediaLibraryZenuProps) {
  const t = useTranslate();
  return (
    <div className="MediaLibraryZenu">
      <RobotMain
        tabs={['image', 'video']}
        chosen={chosen}
        onChoose={onChoose}
        placeholder={t('vyx.admin.MediaLibraryZenu.SearchFor')}
        button={t('vyx.admin.MediaLibraryZenu.Search')}
        shortestTerm={3}
      />
    </div>
  );
}
