/*
 * Labels the button that leaves a module's introduction: a module with status `done` is offered
 * for review, and one with another status, or with none yet, for a start.
 */
import type { Round } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';

export function StartButton({ round, onConfirm }: { round: Partial<Round>; onConfirm: () => void }) {
  const t = useTranslate();
  const isOver = round.status === 'done';
  return (
    <Button clickHandler={onConfirm}>
      {t(isOver ? 'vyx.activ.challenge.reviewmission' : 'vyx.activ.challenge.startmission')}
    </Button>
  );
}
