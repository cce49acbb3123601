import { createSelector } from '@reduxjs/toolkit';
import { sortBy } from 'es-toolkit';
import { selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';
import type { AvatarItem } from './avatarItem';
import './userAvatar';

const NONE: AvatarItem[] = [];
const selectItems = (state: StoreState) => selectEntity(state, 'userAvatar').items ?? NONE;

const levelOf = ({ nivel }: AvatarItem) => Number.parseInt(String(nivel), 10);

export const fromBackToFront = (items: AvatarItem[]) => sortBy(items, [levelOf]);

/** What the avatar wears, from the back to the front. */
export const selectUserAvatarItems = createSelector([selectItems], fromBackToFront);

/** The item of a category, if the avatar wears one. */
export const selectAvatarCategoryItem = (state: StoreState, category: string): AvatarItem | undefined =>
  selectItems(state).find(({ idCategory }) => idCategory === category.toLowerCase());

/** A placeholder is drawn, but is no item. */
const isItem = ({ idItem }: AvatarItem) => Boolean(idItem) && String(idItem) !== '0';

/** An avatar as the legacy pages keep it: `12=ffcc00;7;`, from the back to the front. */
export const avatarXmlData = (items: AvatarItem[]): string =>
  fromBackToFront(items)
    .filter(isItem)
    .map(({ idItem, color }) => `${idItem}${color ? `=${color}` : ''};`)
    .join('');

export const buildAvatarXmlData = (state: StoreState): string => avatarXmlData(selectItems(state));
