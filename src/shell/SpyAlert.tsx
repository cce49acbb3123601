import { Icon } from './ui/Icon';
import './SpyAlert.css';

const isSpying = () => {
  const mode = localStorage.getItem('spyMode');
  return (mode !== null && mode !== 'false') || localStorage.getItem('spyUserId') !== null;
};

/** Reminds administrators that they are signed in as somebody else. */
export function SpyAlert() {
  if (!isSpying()) return null;
  return (
    <div className="label-warning" role="status">
      <Icon name="user-secret" /> Você está navegando em modo espião
    </div>
  );
}
