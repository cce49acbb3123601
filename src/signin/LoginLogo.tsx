import { safeAddress } from '~/core/addresses';
import { useBrokenPicture } from '~/shell/ui/useBrokenPicture';

/** A logo's place is there before the logo, and stays empty when the picture cannot be had. */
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
