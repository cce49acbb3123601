/*
 * Shows the learner's name as the page's main heading, cut to `length` if one is given. If the
 * settings let people change their data, the name becomes a link to the profile.
 */
import { Link } from 'react-router';
import { selectUserRelated } from '~/core/environment/userRelated';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { Icon } from '~/shell/ui/display/Icon';

interface OwnNameProps {
  className: string;
  length?: number;
}

/** The learner's name, with a link to the profile if people may change their data. */
export function OwnName({ className, length = Number.POSITIVE_INFINITY }: OwnNameProps) {
  const { name = '' } = useAppSelector(selectUserRelated);
  const canChange = useAppSelector((state) => selectInstanceSettingEnabled(state, 'enable_profile_update'));
  // The full name goes into the tooltip only if it was cut; repeating an identical name there
  // would add nothing.
  const shown = shorten(name, length);
  return (
    <h1 className={className} title={shown === name ? undefined : name}>
      {canChange ? (
        <Link to="/home/profile">
          {shown}
          <Icon name="pencil" size="xs" />
        </Link>
      ) : (
        shown
      )}
    </h1>
  );
}
