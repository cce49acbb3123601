import { Label } from '~/shell/ui/display/Label';
import './SkipLink.css';

/**
 * First stop of the Tab key, which skips headers and menus. A button, because the router would take a link to
 * `#main` for a page.
 */
export function SkipLink() {
  return (
    <button type="button" className="SkipLink" onClick={() => document.getElementById('main')?.focus()}>
      <Label id="vyx.ui.skiptocontent" />
    </button>
  );
}
