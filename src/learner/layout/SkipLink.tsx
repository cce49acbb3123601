import { Label } from '~/shell/ui/display/Label';
import './SkipLink.css';

/** The first stop of the Tab key: past the headers and menus. An address would be taken for a route. */
export function SkipLink() {
  return (
    <button type="button" className="SkipLink" onClick={() => document.getElementById('main')?.focus()}>
      <Label id="vyx.ui.skiptocontent" />
    </button>
  );
}
