import { safeAddress } from '~/core/addresses/addresses';
import { useBrokenPicture } from '~/shell/ui/display/useBrokenPicture';

/** Reserves the logo's space while the picture loads, and keeps the space empty if loading fails. */
export function LoginLogo({ address }: { address: string }) {
  const [broken, setBroken] = useBrokenPicture();
  return (
    <div className="LoginForm__logo">
      {address && address !== broken && (
        <img src={safeAddress(address)} alt="Logo" onError={() => setBroken(address)} />
      )}
    </div>
  );
}
