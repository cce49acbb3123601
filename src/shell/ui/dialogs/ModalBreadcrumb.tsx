import type { ReactNode } from 'react';
import { useNavigate } from 'react-router';
import { Placeholder } from '~/core/translation/Placeholder';
import { pressable } from '../behaviour/pressable';

export interface Breadcrumb {
  label: ReactNode;
  /** route to open; without it, `onClick` is called */
  link?: string;
  onClick?: () => void;
}

/** Links to the dialogs through which people came here. */
export function ModalBreadcrumb({ trail }: { trail: Breadcrumb[] }) {
  const navigate = useNavigate();
  return (
    <div className="Modal__breadcrumb text-noselect">
      {trail.map(({ label, link, onClick }, index) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: a trail is only ever cut or made longer at its end
          key={index}
          data-testid="Modal__BreadcrumbBtnBack"
          {...pressable(() => (link ? navigate(link) : onClick?.()))}
        >
          {' / '}
          <Placeholder>{label}</Placeholder>
        </span>
      ))}
    </div>
  );
}
