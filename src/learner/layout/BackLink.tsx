import { classNames } from '~/shell/ui/classNames';
import { pressable } from '~/shell/ui/pressable';
import './BackLink.css';
import { useBack } from './useBack';

interface BackLinkProps {
  children: string;
  className?: string;
}

/** Above a section of an environment: the way to where somebody came from. */
export function BackLink({ children, className }: BackLinkProps) {
  return (
    <div
      className={classNames('BackLink pointer text-noselect', className)}
      {...pressable(useBack(), { role: 'link' })}
    >
      <span aria-hidden>◄ </span>
      {children}
    </div>
  );
}
