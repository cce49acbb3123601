/*
 * Shows a dialog in which one scene of a story gets its text, media and settings. EditDialog holds
 * a copy of the node, and the fields pass it updater functions, so the story itself stays
 * unchanged until the dialog is confirmed. Media come in through a library, either as an uploaded
 * file, whose kind is worked out from its address, or from a web search, which names the kind
 * itself. Both ways end in the same update, which stores the address under its kind, so a scene
 * holds at most one picture, one video and one audio file.
 */
import { omit } from 'es-toolkit';
import { useRef, useState } from 'react';
import { fileExtension, uniqueFileName } from '~/core/files/fileNames';
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import type { SimulatorMedias, SimulatorNode } from '~/player/players/simulator/script';
import { Button } from '~/shell/ui/buttons/Button';
import { Icon } from '~/shell/ui/display/Icon';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Select } from '~/shell/ui/inputs/Select';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import { MediaLibrary } from '../../../kit/files/MediaLibrary';
import type { MediaSelection } from '../../../kit/files/useUpload';
import { ownFolder } from '../../ownFolder';
import { EditDialog } from './EditDialog';
import { SceneMediaEditor } from './SceneMediaEditor';
import { MEDIA_EXTENSIONS, type MediaKind, mediaAddresses, mediaKindOf } from './sceneMedia';
import './storyDialogs.css';
import { MediaLibraryZenu } from './MediaLibraryZenu';

interface SceneProps {
  node: SimulatorNode;
  /**
   * Missing while the activity has no id yet; uploads then go to a folder with a generated name.
   */
  activityId?: number;
  /** all nodes of the story */
  scenes: SimulatorNode[];
  /**
   * Receives the edited copy, with the id of the node that was passed in, as no field here changes
   * the id.
   */
  onConfirm: (node: SimulatorNode) => void;
  onClose: () => void;
}

interface AddMediaProps extends Pick<SceneProps, 'activityId'> {
  /** addresses of media that the scene shows already */
  shown: string[];
  /**
   * A kind that the scene has already gets the new address in place of the old one.
   */
  onChoose: (kind: MediaKind, url: string) => void;
}

/** Adds a picture, video or audio file to the scene. */
function AddMedia({ activityId, shown, onChoose }: AddMediaProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [folder, setFolder] = useState<string>();
  // A ref and not state, because an upload can end long after the render that started it. Its
  // callback would still see the state of that old render, while the ref tells whether the library
  // is open now.
  const isOpen = useRef(false);

  function open() {
    isOpen.current = true;
    // Setting the folder is what makes the library appear. Without an activity id, the name is
    // generated anew at each opening, so two openings don't share a folder name.
    setFolder(ownFolder(activityId ?? uniqueFileName()));
  }
  function close() {
    isOpen.current = false;
    setFolder(undefined);
  }
  function choose({ url }: MediaSelection) {
    // People have closed the library before the file was uploaded.
    if (!isOpen.current) return;
    // The extension decides first; an address without a known one still counts as a video if it is
    // a YouTube address.
    const kind = mediaKindOf(url);
    if (!kind) {
      const extension = fileExtension(url);
      dispatch(
        addNotificationError(
          fillPlaceholders(t('vyx.admin.ActivityFormSimulatorParams.UnsupportedFile'), { extension }),
        ),
      );
      // Returns before close(), so the library stays open and people can pick another file.
      return;
    }
    onChoose(kind, url);
    close();
  }
  return (
    <>
      <Button look="outlined" size="small" icon="plus" clickHandler={open}>
        {t('vyx.admin.ActivityFormSimulatorParams.AddMedia')}
      </Button>
      {folder && (
        <MediaLibrary
          path={folder}
          extensions={MEDIA_EXTENSIONS}
          showMediaLibrary
          zenu={
            <MediaLibraryZenu
              chosen={shown}
              onChoose={(kind, url) => {
                onChoose(kind, url);
                close();
              }}
            />
          }
          onFileSelect={choose}
          onClickOutside={close}
        />
      )}
    </>
  );
}

/** Edits a scene: its text, its media, and how the next scene follows. */
export function ActivityFormSimulatorScene({ node, activityId, scenes, ...dialog }: SceneProps) {
  const t = useTranslate();
  // The stored version of this scene is left out, since its media are taken from the edited copy
  // instead. A picture just removed in the dialog therefore counts as free at once, before
  // anything is confirmed.
  const others = scenes.filter(({ id }) => id !== node.id);
  return (
    <EditDialog
      title={t('vyx.admin.ActivityFormSimulatorParams.EditScene')}
      medium
      part={node}
      block="ActivityFormSimulatorScene"
      {...dialog}
    >
      {({ medias, config }, change) => {
        // Works on the newest copy and not on the medias of this render. An upload that ends late
        // thus adds its file without undoing what was typed in the meantime. A scene without media
        // starts from an empty object.
        const setMedias = (edit: (medias: SimulatorMedias) => SimulatorMedias) =>
          change((before) => ({ ...before, medias: edit(before.medias ?? {}) }));
        // Merges into what the kind has already: a picture { url: 'a', contain: true } that
        // receives { url: 'b' } becomes { url: 'b', contain: true }. A kind that is new to the
        // scene starts with just the changes.
        const set = (kind: keyof SimulatorMedias, changes: object) =>
          setMedias((before) => ({ ...before, [kind]: { ...before[kind], ...changes } }));
        // Keeps the other setting: choosing how the next scene follows must not reset whether this
        // one stays in the background.
        const setConfig = (changes: SimulatorNode['config']) =>
          change((before) => ({ ...before, config: { ...before.config, ...changes } }));
        return (
          <>
            {(Object.keys(medias ?? {}) as (keyof SimulatorMedias)[]).map((kind) => {
              // Blocks appear in the order in which the kinds were added to the object. Changing a
              // kind keeps its place, while removing it and adding it again moves it to the end.
              const media = medias?.[kind];
              if (!media) return null;
              if ('url' in media && kind !== 'text') {
                return (
                  <SceneMediaEditor
                    key={kind}
                    kind={kind}
                    media={media}
                    onChange={(changes) => set(kind, changes)}
                    onRemove={() => setMedias((before) => omit(before, [kind]))}
                  />
                );
              }
              // An entry that has no address and isn't the text has nothing to edit here.
              if (kind !== 'text') return null;
              return (
                <div key={kind} className="ActivityFormSimulatorScene__text">
                  <InputText
                    ariaLabel={t('vyx.admin.ActivityFormSimulatorParams.Title')}
                    placeholder={t('vyx.admin.ActivityFormSimulatorParams.Title')}
                    value={medias?.text?.title ?? ''}
                    onChange={({ target }) => set('text', { title: target.value })}
                  />
                  <TextArea
                    ariaLabel={t('vyx.admin.ActivityFormSimulatorParams.Text')}
                    value={medias?.text?.text ?? ''}
                    onChange={({ target }) => set('text', { text: target.value })}
                  />
                </div>
              );
            })}
            <AddMedia
              activityId={activityId}
              shown={[...others, { medias }].flatMap(mediaAddresses)}
              onChoose={(kind, url) => set(kind, { url })}
            />
            <h2 className="ActivityFormSimulatorScene__heading">
              <Icon name="cog" /> {t('vyx.admin.ActivityFormSimulatorParams.SceneSettings')}
            </h2>
            <Select
              label={t('vyx.admin.ActivityFormSimulatorParams.NextScene')}
              value={config?.advanceScene ?? 'click-next'}
              options={[
                { value: 'click-next', label: t('vyx.admin.ActivityFormSimulatorParams.ByClick') },
                { value: 'when-media-ends', label: t('vyx.admin.ActivityFormSimulatorParams.AfterMedia') },
              ]}
              onChange={({ target }) =>
                setConfig({ advanceScene: target.value as 'click-next' | 'when-media-ends' })
              }
            />
            <Checkbox
              label={t('vyx.admin.ActivityFormSimulatorParams.KeepBehind')}
              checked={config?.keepInBackgroundWhenShowingQuestionScene ?? false}
              onChange={({ target }) =>
                setConfig({ keepInBackgroundWhenShowingQuestionScene: target.checked })
              }
            />
          </>
        );
      }}
    </EditDialog>
  );
}
