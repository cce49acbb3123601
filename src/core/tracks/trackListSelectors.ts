/*
 * Derives lists of tracks for display from the rows that the store holds under separate names. The
 * lists of an environment and of all environments share one ordering step, which also adds a
 * translated status. Template rows get fixed values in place of an environment, and a person's
 * module rows are folded into tracks.
 */
import { createSelector } from '@reduxjs/toolkit';
import { groupBy, sortBy } from 'es-toolkit';
import { selectResults } from '../store/entities';
import type { StoreState } from '../store/store';
import { READS_TEXTS, selectTranslate, type Translate } from '../translation/translate';
import type { TrackRow } from './trackLists';

/**
 * Sorts by `order`, then by description regardless of case, so "b" comes after "A" when their
 * orders are equal. Any status other than exactly `true` reads as "no".
 */
const inOrder = (rows: TrackRow[], t: Translate) =>
  sortBy(
    rows.map((row) => ({ ...row, activeStatus: t(row.status === true ? 'general_yes' : 'general_no') })),
    ['order', ({ description }) => description.toLowerCase()],
  );

export const selectTracks = createSelector(
  [(state: StoreState) => selectResults(state, 'tracks'), selectTranslate],
  (rows, t) =>
    inOrder(rows, t).map((row) => {
      const { competitionName, competitionId, trackId } = row;
      return { ...row, competitionTracks: [{ competitionName, competitionId, trackId }] };
    }),
  READS_TEXTS,
);

export const selectAllTracks = createSelector(
  [(state: StoreState) => selectResults(state, 'tracks__all'), selectTranslate],
  inOrder,
  READS_TEXTS,
);

export const selectTemplateTracks = createSelector(
  [(state: StoreState) => selectResults(state, 'tracksTemplates__all')],
  (rows) =>
    rows.map((row) => ({
      ...row,
      competitionId: '-',
      competitionName: 'Catálogo Orvane',
      trackOrigin: 'template',
      trackIdColumn: '-',
    })),
);

/** A person's tracks, each with its modules. */
export const selectUserTracksWithRounds = createSelector(
  [(state: StoreState) => selectResults(state, 'tracks__homemain')],
  (rows) => {
    // Each row is one module and repeats its track's fields, so the first row of a group can
    // supply them. Rows 7/a, 7/b and 9/c give track 7 with two rounds and track 9 with one. A
    // group has at least one row, which makes `ofTrack[0]!` sound.
    const tracks = Object.values(groupBy(rows, ({ trackId }) => trackId)).map((ofTrack) => ({
      ...ofTrack[0]!,
      rounds: ofTrack.map(({ roundId, competitionName, statusId }) => ({
        roundId,
        competitionName,
        statusId,
      })),
    }));
    return sortBy(tracks, [({ trackId }) => Number(trackId)]);
  },
);
