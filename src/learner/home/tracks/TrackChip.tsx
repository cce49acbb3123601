/*
 * Draws the chips for a track's duty and state, and holds the states' translation keys, which the
 * filter buttons use too. Both chips take their classes from `face`.
 */
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import './TrackChip.css';
import type { TrackStatus } from './trackProgress';

/** Translation keys for a track's states, in the order of the filters. */
export const TRACK_STATUSES: Record<TrackStatus, string> = {
  'not-started': 'vyx.admin.HomeTrackMain.NotStarted',
  'in-progress': 'vyx.admin.HomeTrackMain.InProgress',
  completed: 'vyx.admin.HomeTrackMain.Concluded',
  'out-of-deadline': 'vyx.admin.HomeTrackMain.OutOfTime',
  expired: 'vyx.admin.HomeTrackMain.Expired',
};

/**
 * Gives the classes of a chosen button in `TrackFilters`, so a changed class name must change
 * there as well. For example, `expired` becomes `Button__Filter expired ButtonFilterIsSelected`.
 */
const face = (code: string) => `Button__Filter ${code} ButtonFilterIsSelected`;

export const MandatoryChip = () => (
  <span className={face('required')}>
    <Label id="vyx.admin.HomeTrackMain.Mandatory" />
    <Icon name="exclamation-circle" />
  </span>
);

export const StatusChip = ({ status }: { status: TrackStatus }) => (
  <span className={face(status)}>
    <Label id={TRACK_STATUSES[status]} />
  </span>
);
