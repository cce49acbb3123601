/*
 * Handles the requests with which a learner opens a module, answers an activity, stores a location
 * or closes the attempt. Each handler first turns the request into a play, which also checks that
 * the person takes the track. It then picks an attempt and lets the playing functions change it.
 * Replies that contain the module are built last, so they show the result of the change.
 */
import type { Call, Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import { nothingFound, refuse } from '../kit/refusal';
import { type Attempt, attemptsAt, type Play } from '../world/attempts';
import { completeClasses } from '../world/meetings';
import { ownRecord } from '../world/people';
import { answerActivity, begin, closeOnRequest, handOutAttempt } from '../world/playing';
import { findRound } from '../world/rounds';
import { tracksTakenIn } from '../world/trackProfiles';
import { newAchievements } from './achievements';
import { roundDocument } from './roundDocument';

/** The module and the person that a request names. */
export function playOf(call: Call): Play {
  const { world, instance, query, clock } = call;
  const person = ownRecord(call, query.get('userId'));
  const place = findRound(instance, query.get('roundId') ?? '');
  // Tracks are compared as objects, so findRound and tracksTakenIn must hand out the same track
  // object. All handlers below go through this function and rely on it for the refusal.
  if (!tracksTakenIn(place.environment, person.user_id).includes(place.track)) {
    throw refuse(403, 'Você não participa desta trilha.');
  }
  // The clock is read once here, so the steps that use the play's `now` agree on the time.
  return { ...place, world, instance, person, now: clock.now() };
}

export function attemptOf({ instance, round, person }: Play, id: string | null): Attempt {
  // Only this person's attempts at this round are searched, so the id of somebody else's attempt
  // counts as not found. Ids are compared as text, and an absent id (null) matches none.
  const tries = attemptsAt(instance, round, person.user_id);
  const attempt = tries.find(({ attempt_id }) => String(attempt_id) === id);
  if (!attempt) throw nothingFound();
  return attempt;
}

/** Sends a module. Requests with the attempt's id also start the attempt. */
function getRound(call: Call) {
  // The order matters. The attempt must be handed out before its id can be compared, and it begins
  // before the document is built. A client can first ask without an id, read `attemptID` from the
  // reply and then ask again with that id to start.
  const play = playOf(call);
  const attempt = handOutAttempt(play);
  completeClasses(play, attempt);
  if (attempt && String(attempt.attempt_id) === call.query.get('attemptId')) begin(attempt, play.now);
  return roundDocument(play, attempt);
}

/**
 * Returns when the learner gave an answer. A device that was offline sends this time together with the
 * answer.
 */
function timeOf({ query, clock }: Call): Date {
  // Number() turns an absent time into 0 and an unreadable one into NaN. Both are falsy, so the
  // current time is used. A device whose clock runs an hour fast can't answer in the future,
  // because the earlier of the two times is taken.
  const now = clock.now();
  const answeredAt = query.get('offline') === 'true' && Number(query.get('answeredAt'));
  return answeredAt ? new Date(Math.min(answeredAt, now.getTime())) : now;
}

function setAnswers(call: Call) {
  const { query } = call;
  const play = playOf(call);
  const attempt = attemptOf(play, query.get('attemptId'));
  // "0" marks a progress report, which must not complete the activity.
  if (query.get('corrected') !== '0') {
    const activityId = Number(query.get('activityId'));
    // The offline time goes into a copy of the play, so it applies to this answer only. The
    // document below still uses the time of the request.
    answerActivity({ ...play, now: timeOf(call) }, attempt, activityId, query.get('xmlData') ?? '');
  }
  // Achievements are looked up after the answer has been stored, so those reached through this
  // answer can be part of the same reply.
  return roundDocument(play, attempt, newAchievements(play.instance, play.person));
}

const saved = () => legacyDocument({ RETURN: { sucess: true } });

export const rounds: Family = {
  people: {
    'GET /ws/getRound.aspx': getRound,
    'GET /ws/setAnswers.aspx': setAnswers,

    'GET /ws/setRoundClosed.aspx': (call) => {
      const play = playOf(call);
      // attemptOf throws for an unknown id, so nothing is closed in that case.
      closeOnRequest(play, attemptOf(play, call.query.get('attemptId')));
      return saved();
    },

    'POST /ws/setLocation.aspx': (call) => {
      const attempt = attemptOf(playOf(call), call.query.get('attemptId'));
      const { xmlData = '' } = call.body<{ xmlData?: string }>();
      // A location is stored only while the attempt runs. After its end the stored one stays, and
      // the reply is the same. activityElements reads the value back under the activity's id.
      if (!attempt.ended_at) attempt.locations[call.query.get('activityId') ?? ''] = xmlData;
      return saved();
    },

    /** A company's own page for finishing modules. Tells the client whether the learner is done. */
    'GET /ws/externals/TobrelUniversity.aspx': (call) => {
      const play = playOf(call);
      const attempt = handOutAttempt(play);
      // Besides an attempt, this needs a round that is marked as finished outside. Otherwise
      // nothing is answered, and the client gets `is_completed: false` in a normal reply instead
      // of an error.
      if (!attempt || !play.round.is_finished_outside) {
        return { is_completed: false, message: 'Este módulo não é concluído por aqui.' };
      }
      answerActivity(play, attempt, Number(call.query.get('activityId')), '');
      return { is_completed: true, message: 'Atividade concluída. Bom trabalho!' };
    },
  },
};
