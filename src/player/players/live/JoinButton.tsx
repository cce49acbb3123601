/*
 * Shows the button that joins a meeting on Zoom or Teams, and keeps it disabled while a join is
 * under way or when the parent component says so.
 */
import { useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import type { ActivityPlayerProps } from '../../contract';
import { joinMeeting, type MeetingService } from './joinMeeting';

interface JoinButtonProps extends Pick<ActivityPlayerProps, 'activity'> {
  service: MeetingService;
  disabled?: boolean;
}

/**
 * Opens the meeting. Every press asks the service for a new address, because an address may work only once.
 */
export function JoinButton({ activity, service, disabled = false }: JoinButtonProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const [isJoining, setIsJoining] = useState(false);

  async function join() {
    // Disables the button until the join ends, so that a second press can't send another
    // registration in the meantime.
    setIsJoining(true);
    await dispatch(joinMeeting(service, activity));
    // Reached after a failed request too, because `joinMeeting` catches its errors; the learner
    // can then press again.
    setIsJoining(false);
  }
  return (
    <Button look="strong" icon="video" disabled={disabled || isJoining} clickHandler={join}>
      {t('vyx.ui.joinmeeting')}
    </Button>
  );
}
