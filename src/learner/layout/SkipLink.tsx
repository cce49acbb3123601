import { Label } from '~/shell/ui/display/Label';
import './SkipLink.css';

/**
 * Lets people who use the keyboard skip headers and menus. It is a button, because the router would take a
 * link to `#main` for another page.
 */
export function SkipLink() {
  return (
    <button type="button" className="SkipLink" onClick={() => document.getElementById('main')?.focus()}>
      <Label id="vyx.ui.skiptocontent" />
    </button>
  );
}
