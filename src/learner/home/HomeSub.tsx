import type { ReactNode } from 'react';
import { Link, useSearchParams } from 'react-router';
import { PageParts } from '~/shell/loading/PageParts';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { addressOf } from '../places';
import './HomeSub.css';

interface HomeSubProps {
  children: ReactNode;
  disableBack?: boolean;
}

/**
 * Frame of the learner's own pages, such as the profile. Has a link back to the home, except at the learner's
 * first access.
 */
export function HomeSub({ children, disableBack }: HomeSubProps) {
  const [params] = useSearchParams();
  return (
    <div className="HomeSub">
      {!disableBack && !params.get('firstAccess') && (
        <Link className="HomeSub__breadcrumb text-sm color-4 text-noselect" to={addressOf('home')}>
          <Icon name="chevron-left" />
          <Label id="vyx.all.back" />
        </Link>
      )}
      <PageParts>{children}</PageParts>
    </div>
  );
}
