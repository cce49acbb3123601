/*
 * Checks when a track offers its certificate, by combining module states with the track's current
 * settings and the entry from the learner's list.
 */
import { expect, test } from 'vitest';
import type { CompetitionTrack } from '../tracks/competitionTracks';
import type { TrackRow } from '../tracks/trackLists';
import { isTrackCertificateDue } from './trackCertificates';

const DONE = { status: 'done', approved: 'true' };
const FAILED = { status: 'done', approved: '0' };
/**
 * Neither finished nor passed, yet the rows with this link expect true: a link to another track
 * must not hold the certificate back.
 */
const LINK = { typeround: 'link', targettypelink: 'track', status: 'current', approved: '0' };

// The first row includes a failed module, because that rule asks only for completion.
test.each<[string, boolean, object[], Partial<TrackRow> | undefined, Partial<CompetitionTrack>?]>([
  ['all done', true, [DONE, FAILED, LINK], { certificateViewRule: 'all_rounds_completed' }],
  ['one to do', false, [DONE, { status: 'current' }], { certificateViewRule: 'all_rounds_completed' }],
  ['one failed where all must be passed', false, [FAILED], { certificateViewRule: 'all_rounds_approved' }],
  ['all passed', true, [DONE, LINK], { certificateViewRule: 'all_rounds_approved' }],
  ['a record that says nothing of certificates', false, [DONE], { enableTrackCertificate: undefined }],
  ['no record, and a list that offers one', true, [DONE], undefined],
  ['a list that offers none', false, [DONE], {}, { canPrintCertificate: 'false' }],
])('a track offers its certificate with %s: %s', (_, isDue, round, record, changes) => {
  // The id is a text here and a number in the record, so the two must match across types.
  const track = { trackId: '7', enableTrackCertificate: 'true', round, ...changes } as CompetitionTrack;
  // Without a record the list is empty, and the track's own `enableTrackCertificate` decides.
  const records = record ? [{ trackId: 7, enableTrackCertificate: true, ...record } as TrackRow] : [];
  expect(isTrackCertificateDue(track, records)).toBe(isDue);
});
