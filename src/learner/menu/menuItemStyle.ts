import type { CSSProperties } from 'react';
import type { MenuItem } from '~/core/environment/menu';

const HEX = /^[0-9a-f]{3,8}$/i;

const color = (digits = '') => (HEX.test(digits) ? `#${digits}` : undefined);

/** Whether an item shows only its picture. An item whose picture is missing shows its name. */
export const isPicture = ({ attributes: { type, url } }: MenuItem) => type === 'image' && Boolean(url);

/** Colours and picture that an environment gives a menu item; undefined for items without any. */
export function menuItemStyle(item: MenuItem): CSSProperties | undefined {
  const { attributes } = item;
  const { type, url = '', width, height } = attributes;
  if (isPicture(item)) {
    return { backgroundImage: `url(${JSON.stringify(url)})`, width: `${width}px`, height: `${height}px` };
  }
  if (type === 'solid') {
    return { background: color(attributes.color), color: color(attributes.colorText) };
  }
  if (type === 'gradient') {
    const [from, to] = [color(attributes.gradient1), color(attributes.gradient2)];
    const background = from && to && `linear-gradient(205deg, ${from}, ${to})`;
    return { background, color: color(attributes.gradientText) };
  }
}
