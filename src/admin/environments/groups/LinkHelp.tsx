import { Help } from '~/shell/ui/dialogs/Help';
import { Author } from '../../people/UserHelp';

interface LinkHelpProps {
  /** id or name of a person */
  linked_by?: string | number | null;
  /** date in ISO 8601 format, or a formatted text */
  registration_date?: string | null;
  tabIndex: number;
}

/** Shows who linked a group to the environment, and when. */
export const LinkHelp = ({ linked_by, registration_date, tabIndex }: LinkHelpProps) => (
  <Help tabIndex={tabIndex} icon="info-circle" customClass="Help__Content">
    {() => (
      <span className="Help__Content_Container">
        <span className="Help__Content_Top">
          <Author label="vyx.admin.LinkedBy" source={linked_by} date={registration_date} />
        </span>
      </span>
    )}
  </Help>
);
