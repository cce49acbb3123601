/*
 * Draws two groups of buttons that filter tracks by type and by state. The component keeps no
 * state of its own: a click reports the complete new filters through `onChange`, and the buttons
 * change once the parent passes the new values back as props. The type is a choice of one, while
 * states can be combined.
 */
import { useTranslate } from '~/core/translation/translate';
import { useFoundCount } from '~/shell/ui/behaviour/useFoundCount';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { TRACK_STATUSES } from './TrackChip';
import './TrackFilters.css';

interface TrackFiltersProps {
  isMandatoryOnly: boolean;
  /**
   * Plain strings instead of `TrackStatus`, because the values come from the address, which can
   * hold other text.
   */
  statuses: string[];
  /** Number of tracks that match the filters. */
  found: number;
  /**
   * Receives both filters each time, including the one that did not change, because the caller
   * writes both to the address.
   */
  onChange: (filters: { isMandatoryOnly: boolean; statuses: string[] }) => void;
}

export function TrackFilters({ isMandatoryOnly, statuses, found, onChange }: TrackFiltersProps) {
  const t = useTranslate();
  // Joins the filters into one text, such as `true expired,completed`. A text can be compared by
  // value, whereas the `statuses` array from the address is a new object on each render.
  useFoundCount(found, `${isMandatoryOnly} ${statuses}`);
  // Returns a new array and leaves the prop untouched. With `expired` chosen, a click on
  // `completed` gives both, and another click on `expired` leaves `completed`.
  const toggled = (status: string) =>
    statuses.includes(status) ? statuses.filter((one) => one !== status) : [...statuses, status];

  // Exactly one of the two is chosen, as both depend on the same flag. A click on the chosen one
  // reports the same filters again.
  const types = [
    { code: 'all', label: 'vyx.admin.HomeTrackMain.All', isChosen: !isMandatoryOnly },
    { code: 'required', label: 'vyx.admin.HomeTrackMain.Mandatory', isChosen: isMandatoryOnly },
  ];
  return (
    <div className="TrackMain__HeaderFilterSection">
      <fieldset className="TrackMain__HeaderFilterButtons">
        <legend className="Title__Filter">{t('vyx.admin.HomeTrackMain.TrailType')}</legend>
        <div className="Buttons_Row">
          {types.map(({ code, label, isChosen }) => (
            <FilterButton
              key={code}
              {...{ code, isChosen }}
              onClick={() => onChange({ isMandatoryOnly: code === 'required', statuses })}
            >
              {t(label)}
              {code === 'required' && <Icon name="exclamation-circle" />}
            </FilterButton>
          ))}
        </div>
      </fieldset>
      <fieldset className="TrackMain__HeaderFilterButtons">
        <legend className="Title__Filter">{t('vyx.home.tracks.status')}</legend>
        <div className="Buttons_Row">
          {Object.entries(TRACK_STATUSES).map(([code, label]) => (
            <FilterButton
              key={code}
              code={code}
              isChosen={statuses.includes(code)}
              onClick={() => onChange({ isMandatoryOnly, statuses: toggled(code) })}
            >
              {t(label)}
            </FilterButton>
          ))}
        </div>
      </fieldset>
      <div className="TrackMain__HeaderSearchFilter" />
    </div>
  );
}

interface FilterButtonProps {
  /**
   * Serves as CSS class as well, so the style sheet can tell the buttons apart.
   */
  code: string;
  isChosen: boolean;
  onClick: () => void;
  children: React.ReactNode;
}

/**
 * `aria-pressed` tells screen readers what the class shows by colour or shape. `type="button"`
 * keeps a click from submitting a surrounding form.
 */
const FilterButton = ({ code, isChosen, onClick, children }: FilterButtonProps) => (
  <button
    type="button"
    className={classNames('Button__Filter', code, isChosen && 'ButtonFilterIsSelected')}
    aria-pressed={isChosen}
    onClick={onClick}
  >
    {children}
  </button>
);
