import { Icon } from '~/shell/ui/display/Icon';
import './InfoContainerCard.css';

export const InfoContainerCard = ({ text }: { text: string }) => (
  <div className="InfoContainer__Card">
    <div className="InfoContainer__Card__Body">
      <Icon name="clipboard-check" size="2x" />
      <p className="InfoContainer__Card__Container">{text}</p>
    </div>
  </div>
);
