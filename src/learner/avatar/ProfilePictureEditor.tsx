import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { saveAvatar } from '~/core/avatar/avatarForms';
import type { AvatarItem } from '~/core/avatar/avatarItem';
import { selectUserAvatarItems } from '~/core/avatar/avatarLayers';
import { PICTURE_SIZE } from '~/core/avatar/savedAvatar';
import { changeAvatarItemColor, removeAvatarItem, setAvatarItem } from '~/core/avatar/userAvatar';
import { tellLegacyFailure } from '~/core/http/failureMessages';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { avatarAsPng, drawAvatar } from './drawAvatar';
import { type AvatarLayer, layersAtHand, loadAllLayers, loadLayers } from './itemPictures';
import './ProfilePictureEditor.css';

/** What the compositor has done: drawn the avatar (without a type), or sent it. */
export interface AvatarEvent {
  type: '' | 'saveAvatar';
  success?: boolean;
  /** address of the stored picture */
  url?: string;
}

/** What the screen around it can do with the avatar. Changes show at once and are kept by a save alone. */
export interface AvatarEditing {
  applyItem(item: AvatarItem): void;
  /** Takes off what is worn of a category. Clothes stay on. */
  remove(categoryId: string): void;
  changeItemColor(categoryId: string, color: string): void;
  saveAvatar(): Promise<void>;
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
  /** it waits for pictures, or for the service */
  onAvatarLoading?: () => void;
  onAvatarReady?: (event: AvatarEvent) => void;
  /** called with every new preview, a PNG in a data address */
  onRender?: (picture: string) => void;
}

const CLOTHES = 'roupa';
/** The preview may stand larger than the stored picture, and on a fine screen. */
const DETAIL = 3;

/** Draws the avatar that the store holds, layer by layer, and sends it. */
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
      // What the preview hides is part of the stored picture.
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
