import { HeaderTourOnboarding } from '~/shell/adminParts';
import { ForAdministrators } from '~/shell/ForAdministrators';
import './HeaderChecklist.css';

/** Button with the administrators' checklist. Its place stays free while its file loads. */
export function HeaderChecklist() {
  return (
    <ForAdministrators>
      <div className="HeaderChecklist">
        <HeaderTourOnboarding meanwhile={null} />
      </div>
    </ForAdministrators>
  );
}
