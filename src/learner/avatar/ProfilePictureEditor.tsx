import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { type ItemChange, saveAvatar, saveAvatarItem } from '~/core/avatar/avatarForms';
import type { AvatarItem } from '~/core/avatar/avatarItem';
import { buildAvatarXmlData, selectUserAvatarItems } from '~/core/avatar/avatarLayers';
import { changeAvatarItemColor, removeAvatarItem, setAvatarItem } from '~/core/avatar/userAvatar';
import { NetworkError } from '~/core/http/apiError';
import { tellLegacyFailure } from '~/core/http/failureMessages';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { avatarAsPng, drawAvatar } from './drawAvatar';
import { type AvatarLayer, layersAtHand, loadLayers } from './itemPictures';
import './ProfilePictureEditor.css';

/** What the compositor has done: drawn the avatar (without a type), or sent it. */
export interface AvatarEvent {
  type: '' | 'saveAvatar' | 'setAvatarItem';
  success?: boolean;
  /** address of the stored picture */
  url?: string;
}

type Payment = (request: AppThunk<Promise<string>>) => AppThunk<Promise<unknown>>;

/** What the screen around it can do with the avatar. Changes show at once and are kept by a save alone. */
export interface AvatarEditing {
  applyItem(item: AvatarItem): void;
  /** Takes off what is worn of a category. Clothes stay on. */
  remove(categoryId: string): void;
  changeItemColor(categoryId: string, color: string): void;
  saveAvatar(): Promise<void>;
  /**
   * Buys, puts on or takes off an item of the store; rejects when that has failed, without a notice. `pay` sends what
   * costs something.
   */
  setAvatarItem(change: ItemChange, pay?: Payment): Promise<AvatarEvent>;
  /** The preview as a PNG in a data address. */
  getAvatarBase64(): string;
}

interface ProfilePictureEditorProps {
  ref?: Ref<AvatarEditing>;
  /** "f", "m" or "p", and for "p" the person's own words */
  gender?: string;
  genderDescription?: string;
  /** of the stored picture, in pixels */
  width?: number;
  height?: number;
  hidden?: boolean;
  /** it waits for pictures, or for the service */
  onAvatarLoading?: () => void;
  onAvatarReady?: (event: AvatarEvent) => void;
  /** called with every new preview, a PNG in a data address */
  onRender?: (picture: string) => void;
}

const CLOTHES = 'roupa';
const SIZE = 214;
/** The preview may stand larger than the stored picture, and on a fine screen. */
const DETAIL = 3;

/** What the avatar is made of, for keeping: nobody shall go without a face because the network did. */
const currentLayers = (): AppThunk<Promise<AvatarLayer[]>> => async (_, getState) => {
  const layers = await loadLayers(selectUserAvatarItems(getState()));
  if (layers.some(({ picture }) => picture === undefined)) throw new NetworkError();
  return layers;
};

/** Draws the avatar that the store holds, layer by layer, and sends it. */
export function ProfilePictureEditor(props: ProfilePictureEditorProps) {
  const { ref, gender = '', genderDescription = '', width = SIZE, height = SIZE, hidden } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const items = useAppSelector(selectUserAvatarItems);
  const canvasRef = useRef<HTMLCanvasElement>(null);
  const drawnRef = useRef<AvatarLayer[]>([]);

  const draw = useEffectEvent((layers: AvatarLayer[]) => {
    if (canvasRef.current) drawAvatar(canvasRef.current, layers);
    drawnRef.current = layers;
    props.onRender?.(avatarAsPng(layers, width, height));
    props.onAvatarReady?.({ type: '' });
  });
  const wait = useEffectEvent(() => props.onAvatarLoading?.());

  // biome-ignore lint/correctness/useExhaustiveDependencies: a canvas of another size is empty
  useEffect(() => {
    if (!items.length) return;
    const layers = layersAtHand(items);
    if (layers) return draw(layers);
    let isCurrent = true;
    wait();
    loadLayers(items).then((loaded) => isCurrent && draw(loaded));
    return () => {
      isCurrent = false;
    };
  }, [items, width, height]);

  /** Sends the avatar as it is now, and tells how that went. */
  async function send(
    type: AvatarEvent['type'],
    request: (layers: AvatarLayer[]) => AppThunk<Promise<unknown>>,
  ): Promise<AvatarEvent> {
    props.onAvatarLoading?.();
    try {
      const url = await dispatch(request(await dispatch(currentLayers())));
      const event = { type, success: true, url: typeof url === 'string' ? url : undefined };
      props.onAvatarReady?.(event);
      return event;
    } catch (failure) {
      props.onAvatarReady?.({ type });
      throw failure;
    }
  }

  useImperativeHandle(ref, () => ({
    applyItem: (item) => {
      dispatch(setAvatarItem(item));
    },
    remove: (categoryId) => {
      const category = categoryId.toLowerCase();
      if (category !== CLOTHES) dispatch(removeAvatarItem(category));
    },
    changeItemColor: (category, color) => {
      dispatch(changeAvatarItemColor({ category, color }));
    },
    saveAvatar: () =>
      send('saveAvatar', (layers) => {
        if (!layers.some(({ picture }) => picture)) throw new Error('Nothing of the avatar could be drawn.');
        // What the preview hides is part of the stored picture.
        return saveAvatar(avatarAsPng(layers, width, height, true), gender, genderDescription);
      }).then(
        () => {},
        (failure) => dispatch(tellLegacyFailure(failure, 'vyx.avata.notsaved')),
      ),
    setAvatarItem: (change, pay = (request) => request) =>
      send('setAvatarItem', (layers) => (_, getState) => {
        const xmlData = buildAvatarXmlData(getState());
        return dispatch(pay(saveAvatarItem(avatarAsPng(layers, width, height), { ...change, xmlData })));
      }),
    getAvatarBase64: () => avatarAsPng(drawnRef.current, width, height),
  }));

  return (
    <div className="ProfilePictureEditor ProfilePictureEditor--large" hidden={hidden}>
      <canvas
        ref={canvasRef}
        width={width * DETAIL}
        height={height * DETAIL}
        role="img"
        aria-label={t('vyx.ui.avatar')}
      />
    </div>
  );
}
