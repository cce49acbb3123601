import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { saveAvatar } from '~/core/avatar/avatarForms';
import type { AvatarItem } from '~/core/avatar/avatarItem';
import { selectUserAvatarItems } from '~/core/avatar/avatarLayers';
import { PICTURE_SIZE } from '~/core/avatar/savedAvatar';
import { changeAvatarItemColor, removeAvatarItem, setAvatarItem } from '~/core/avatar/userAvatar';
import { tellLegacyFailure } from '~/core/requests/failureMessages';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { avatarAsPng, drawAvatar } from './drawAvatar';
import { type AvatarLayer, layersAtHand, loadAllLayers, loadLayers } from './itemPictures';
import './ProfilePictureEditor.css';

/** Reports that the avatar was drawn (`type` is empty) or saved. */
export interface AvatarEvent {
  type: '' | 'saveAvatar';
  success?: boolean;
  url?: string;
}

/** Methods for the screen around the avatar. Changes show at once, but only saving stores them. */
export interface AvatarEditing {
  applyItem(item: AvatarItem): void;
  /** Removes the item worn in a category. Clothes can't be removed. */
  remove(categoryId: string): void;
  changeItemColor(categoryId: string, color: string): void;
  saveAvatar(): Promise<void>;
  /** The preview as a PNG data URL. */
  getAvatarBase64(): string;
}

interface ProfilePictureEditorProps {
  ref?: Ref<AvatarEditing>;
  /** "f", "m" or "p". For "p", `genderDescription` holds the person's own words. */
  gender?: string;
  genderDescription?: string;
  /** Size of the stored picture in pixels. */
  width?: number;
  height?: number;
  /** Called when drawing or saving starts. */
  onAvatarLoading?: () => void;
  onAvatarReady?: (event: AvatarEvent) => void;
  /** Called with every new preview, as a PNG data URL. */
  onRender?: (picture: string) => void;
}

const CLOTHES = 'roupa';
/**
 * The preview has more pixels than the stored picture, because it may be shown larger and on a
 * high-resolution screen.
 */
const DETAIL = 3;

/** Draws the avatar from the store, layer by layer, and saves it. */
export function ProfilePictureEditor(props: ProfilePictureEditorProps) {
  const { ref, gender = '', genderDescription = '', width = PICTURE_SIZE, height = PICTURE_SIZE } = props;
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

  async function save() {
    props.onAvatarLoading?.();
    try {
      const layers = await loadAllLayers(items);
      if (!layers.some(({ picture }) => picture)) throw new Error('Nothing of the avatar could be drawn.');
      // Also draws hidden items, which belong to the stored picture but not to the preview.
      const picture = avatarAsPng(layers, width, height, true);
      const url = await dispatch(saveAvatar(picture, gender, genderDescription));
      props.onAvatarReady?.({ type: 'saveAvatar', success: true, url });
    } catch (failure) {
      props.onAvatarReady?.({ type: 'saveAvatar' });
      await dispatch(tellLegacyFailure(failure, 'vyx.avata.notsaved'));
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
    saveAvatar: save,
    getAvatarBase64: () => avatarAsPng(drawnRef.current, width, height),
  }));

  return (
    <div className="ProfilePictureEditor ProfilePictureEditor--large">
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
