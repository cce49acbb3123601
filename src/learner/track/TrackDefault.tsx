/*
 * Chooses between cards and rows for the modules of one track, and draws them below the track's
 * header. The choice comes from the kind of track on the new environment screen, and otherwise
 * from a switch in the header. Both forms start a module through the same `startRound`. The
 * position of the open information is kept here and not in the cards, so at most one card shows
 * it.
 */
import { useState } from 'react';
import { useParams } from 'react-router';
import { selectExpandedViewEnabled, selectInstanceSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { trackTypeOf } from '~/data/trackTypes';
import { classNames } from '~/shell/ui/display/classNames';
import { BackButton } from './BackButton';
import { EmptyTrack } from './EmptyTrack';
import { Round } from './Round';
import { RoundItemList } from './RoundItemList';
import './TrackDefault.css';
import { TrackHeader } from './TrackHeader';
import type { TrackViewProps } from './trackViews';

function backgroundOf(track: CompetitionTrack) {
  // Without a result, the panel gets no inline background. `JSON.stringify` puts the address in
  // quotes and escapes quotes inside it, so that it cannot end the `url()` early.
  if (!track.file || trackTypeOf(track).isPage) return;
  return { background: `url(${JSON.stringify(track.file)}) no-repeat top center / cover` };
}

/**
 * The settings are strings, so they are compared with '0' and '1' and not with numbers.
 */
function rootClasses({ expandListHeight, expandListWidth }: CompetitionTrack, isExpanded: boolean) {
  return classNames(
    'TrackDefault',
    isExpanded && expandListHeight && expandListWidth === '0' && 'TrackDefault--expandedView',
    expandListHeight === '1' && 'TrackDefault--expandListHeight',
    expandListWidth === '1' && 'TrackDefault--expandListWidth',
  );
}

/** Shows the modules of a track as numbered cards or as a list. */
export function TrackDefault({ track, startRound }: TrackViewProps) {
  const { trackId } = useParams();
  const isExpanded = useAppSelector(selectExpandedViewEnabled) === true;
  const isNewGeneration = useAppSelector(
    (state) => selectInstanceSettingEnabled(state, 'enable_new_environment_screen') === true,
  );
  // Has an effect only without the new environment screen, since the header otherwise gets no
  // function to change it.
  const [isGridChosen, setIsGridChosen] = useState(true);
  /** Position of the module whose information is open. */
  const [infoAt, setInfoAt] = useState<number>();

  const { isList, isAlwaysGrid } = trackTypeOf(track);
  const isGrid = isNewGeneration ? !isList : isGridChosen;
  // Affects only the class of the list, not the component for each module. If the learner switches
  // to the list in a track that is always a grid, the rows are still laid out as a grid.
  const hasGridBody = isGrid || isAlwaysGrid;
  // Filtering comes before numbering, so hidden modules leave no gap: if the second of three is
  // `not_participate`, the third becomes number 2.
  const rounds = track.round.filter(({ roundid, status }) => roundid && status !== 'not_participate');

  // `setInfoAt` is passed as it is, because React keeps it the same between renders. A new
  // function each time would make every memoised card render again whenever one opens.
  return (
    <div className={rootClasses(track, isExpanded)}>
      <div className="Panel" style={backgroundOf(track)}>
        <BackButton track={track} />
        <TrackHeader
          className={`custom-track-${trackId}`}
          track={track}
          isGrid={isGrid}
          onGridChange={isNewGeneration ? undefined : setIsGridChosen}
        />
        <ol
          className={classNames(
            'TrackDefault__body',
            hasGridBody ? 'TrackDefault__body--grid' : 'TrackDefault__body--list',
          )}
        >
          {rounds.map((round, index) =>
            isGrid ? (
              <Round
                key={round.roundid}
                round={round}
                position={index + 1}
                isInfoOpen={infoAt === index + 1}
                onInfoChange={setInfoAt}
                startRound={startRound}
              />
            ) : (
              <RoundItemList key={round.roundid} round={round} onStart={() => startRound(round)} />
            ),
          )}
        </ol>
        {rounds.length === 0 && <EmptyTrack track={track} />}
      </div>
    </div>
  );
}
