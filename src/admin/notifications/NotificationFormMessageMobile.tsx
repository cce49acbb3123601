/*
 * Draws the title and text it is given under a fixed heading; it keeps no state, so it follows the
 * form as the administrator types.
 */
import { Icon } from '~/shell/ui/display/Icon';

interface NotificationFormMessageMobileProps {
  title: string;
  message: string;
}

/** Previews a notification as a phone shows it. */
export const NotificationFormMessageMobile = ({ title, message }: NotificationFormMessageMobileProps) => (
  <div className="NotificationFormMessageMobile">
    <div className="NotificationFormMessageMobile__app">
      <Icon name="bell" /> ORVANE <small>now</small>
    </div>
    <b>{title}</b>
    <p>{message}</p>
  </div>
);
