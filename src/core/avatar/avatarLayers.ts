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

/** The avatar's items, from back to front. */
export const selectUserAvatarItems = createSelector([selectItems], fromBackToFront);

export const selectAvatarCategoryItem = (state: StoreState, category: string): AvatarItem | undefined =>
  selectItems(state).find(({ idCategory }) => idCategory === category.toLowerCase());

/** Tells items from placeholders, which have a picture but no item id. */
const isItem = ({ idItem }: AvatarItem) => Boolean(idItem) && String(idItem) !== '0';

/** Lists items from back to front for the legacy pages, such as `12=ffcc00;7;`. */
export const avatarXmlData = (items: AvatarItem[]): string =>
  fromBackToFront(items)
    .filter(isItem)
    .map(({ idItem, color }) => `${idItem}${color ? `=${color}` : ''};`)
    .join('');

export const buildAvatarXmlData = (state: StoreState): string => avatarXmlData(selectItems(state));
