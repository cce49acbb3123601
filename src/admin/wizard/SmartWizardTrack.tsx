/*
 * Shows one proposed track as a line for its name, a line for each of its modules and a button
 * that appends a module with an empty name. It keeps no state: an edit builds a new track object
 * and hands it to `onChange`, and the parent puts it in the list at `place`. Removing a module
 * takes effect at once, while removing the whole track goes through `remove`, which may ask first.
 */
import { useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { NamedPart } from '~/shell/ui/display/PartName';
import { MOST_CHARS, type ProposedTrack } from '../creation/assistant';
import type { Made } from '../creation/creationStep';
import { NameLine } from './NameLine';

interface SmartWizardTrackProps {
  /**
   * Counts from 0. Place 0 gives the id `tracks[0]` and the entry `track 0` in `made`, but people
   * read "1." in the title.
   */
  place: number;
  track: ProposedTrack;
  /** tracks and modules that were created already */
  made: Made;
  onChange: (track: ProposedTrack) => void;
  onRemove: () => void;
}

/** A proposed track with its modules. Names may be as long as in the editors of tracks and modules. */
export function SmartWizardTrack({ place, track, made, onChange, onRemove }: SmartWizardTrackProps) {
  const t = useTranslate();
  const { name, rounds } = track;
  const dispatch = useAppDispatch();
  // Modules with a blank name don't count: the names "Sales", " " and "" give 1.
  const named = rounds.filter((round) => round.name.trim()).length;
  function remove() {
    const question = fillPlaceholders(t('vyx.admin.SmartWizard.RemoveTrack'), { count: named });
    // A track whose modules are all unnamed goes without a question, even if the track itself has
    // a name.
    if (named) dispatch(showAlert({ message: question, onConfirm: onRemove }));
    else onRemove();
  }
  const id = `tracks[${place}]`;
  // Also names the group of modules below, so that the module lines, which are titled just "1.",
  // "2." and so on, can be told apart between tracks.
  const title = `${t('vyx.admin.SmartWizardMainStepsTracks.Track')} ${place + 1}.`;
  return (
    <section className="SmartWizardMainStepsTracks__Track">
      <NameLine
        id={id}
        title={title}
        titleClass="SmartWizardMainStepsTracks__Track__Title"
        name={name}
        maxLength={MOST_CHARS.track}
        isMade={`track ${place}` in made}
        onChange={(changed) => onChange({ ...track, name: changed })}
        onRemove={remove}
      />
      <NamedPart name={title}>
        {rounds.map((round, order) => (
          <NameLine
            // biome-ignore lint/suspicious/noArrayIndexKey: a module without an id is known by its place
            key={order}
            id={`${id}.rounds[${order}]`}
            title={`${order + 1}.`}
            name={round.name}
            maxLength={MOST_CHARS.round}
            isMade={`round ${place}.${order}` in made}
            onChange={(changed) => onChange({ ...track, rounds: rounds.with(order, { name: changed }) })}
            onRemove={() => onChange({ ...track, rounds: rounds.toSpliced(order, 1) })}
          />
        ))}
        <Button
          isRectangle
          icon="plus"
          look="outlined"
          size="small"
          clickHandler={() => onChange({ ...track, rounds: [...rounds, { name: '' }] })}
        >
          {t('vyx.admin.SmartWizardMainStepsTracks.AddModule')}
        </Button>
      </NamedPart>
    </section>
  );
}
