/*
 * Draws an arrow and a text that lead back through `useBack`. That hook runs while rendering, and
 * the function it returns handles the press.
 */
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import './BackLink.css';
import { useBack } from './useBack';

interface BackLinkProps {
  children: string;
  className?: string;
}

export function BackLink({ children, className }: BackLinkProps) {
  return (
    <div
      className={classNames('BackLink pointer text-noselect', className)}
      {...pressable(useBack(), { role: 'link' })}
    >
      <Icon name="arrow-left" /> {children}
    </div>
  );
}
