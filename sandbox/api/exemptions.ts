/*
 * Lists a person's rounds with their exemptions, and saves exemptions sent in bulk. Both handlers
 * refuse people outside the caller's reach and look records up with `exemptionOf`. Exemption dates
 * are stored as day-first text, with '' when there is no period; `ownText` writes that form and
 * `isoText` converts it for the list. Saving checks the whole request first and then changes
 * `instance.exemptions` entry by entry.
 */
import { sortBy } from 'es-toolkit';
import type { Call, Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { sendAutomatic } from '../world/messages';
import { findByLogin, findPerson, type Person } from '../world/people';
import { reachOf } from '../world/reach';
import { ownRounds } from '../world/results';
import { exemptionOf, findRound } from '../world/rounds';
import { findEnvironment } from '../world/standings';
import { tracksTakenIn } from '../world/trackProfiles';
import { nextId } from '../world/world';

interface SentExemption {
  start_date: string | null;
  end_date: string | null;
  delete: boolean;
  user_id: number;
  round_id: number;
}

const reaches = ({ instance, person }: Call, { groups }: Person) =>
  reachOf(instance, person, 'exemptionList/all')(groups);

/** Turns "31/12/2026 23:59" into "2026-12-31T23:59:00", and an empty text into null. */
const isoText = (text: string | undefined) =>
  text ? text.replace(/^(\d\d)\/(\d\d)\/(\d{4}) (.*)$/, '$3-$2-$1T$4:00') : null;

/** Turns "2026-12-31 23:59:00.000" into "31/12/2026 23:59". */
const ownText = (text: string | null) =>
  text ? text.replace(/^(\d{4})-(\d\d)-(\d\d) (\d\d:\d\d).*$/, '$3/$2/$1 $4') : '';

function list(call: Call) {
  const { instance, query } = call;
  const person = findByLogin(instance, query.get('userLogin') ?? '');
  if (!person || !reaches(call, person)) throw nothingFound();
  const environment = findEnvironment(instance, query.get('competitionId') ?? '');
  // Orders the tracks here and the rounds within each track below, so the flattened rows keep the
  // rounds of one track together.
  const tracks = sortBy(tracksTakenIn(environment, person.user_id), [({ record }) => record.order]);
  return listOf(
    tracks.flatMap((track) =>
      sortBy(ownRounds({ tracks: [track] }), ['order']).map((round) => {
        // No exemption gives `Dispensado: false` and two null dates. An exemption without a period
        // gives true, also with null dates.
        const exemption = exemptionOf(instance, round, person.user_id);
        return {
          RodadaID: round.round_id,
          Trilha: track.record.description,
          Nome: round.name,
          DataInicio: isoText(round.start_date),
          DataTermino: isoText(round.end_date),
          Dispensado: exemption !== undefined,
          DataInicioParaRealizacao: isoText(exemption?.start_date),
          DataTerminoParaRealizacao: isoText(exemption?.end_date),
          UsuarioID: person.user_id,
        };
      }),
    ),
  );
}

function save(call: Call) {
  const { world, instance, clock, body } = call;
  const sent = Object.values(body<SentExemption[]>());
  for (const { user_id, round_id, start_date, end_date, delete: isNone } of sent) {
    findRound(instance, round_id);
    if (!reaches(call, findPerson(instance, user_id)))
      throw refuse(403, 'Esta pessoa não está nos seus grupos.');
    // True when just one date is set: with a start and no end, `!start_date` is false and
    // `!end_date` is true, so they differ. Entries marked for deletion skip this check.
    if (!isNone && !start_date !== !end_date) throw refuse(400, 'Informe as duas datas, ou nenhuma.');
  }
  // Runs only after each entry has passed the checks, so one refused entry leaves the others
  // unsaved too.
  for (const { user_id, round_id, start_date, end_date, delete: isNone } of sent) {
    const { round } = findRound(instance, round_id);
    const before = exemptionOf(instance, round, user_id);
    // The old record goes first, which is all a deletion needs. A save then pushes a replacement
    // that keeps the old id.
    instance.exemptions = instance.exemptions.filter((exemption) => exemption !== before);
    if (isNone) continue;
    instance.exemptions.push({
      round_exemption_id: before?.round_exemption_id ?? nextId(world),
      round_id,
      user_id,
      start_date: ownText(start_date),
      end_date: ownText(end_date),
      registration_date: before?.start_date === '' ? before.registration_date : clock.now().toISOString(),
    });
    // Sends the message just when a person becomes exempt without a period. Going from dates to no
    // dates sends it; saving dates, or saving again without dates, doesn't.
    if (start_date || before?.start_date === '') continue;
    const moment = { world, instance, now: clock.now() };
    sendAutomatic(moment, 'user_exempted_from_the_mission', findPerson(instance, user_id), {
      '[MODULO]': round.name,
    });
  }
}

export const exemptions: Family = {
  editors: {
    'exemptionList/all': {
      'GET /api/:customerId/users/userDismissal': list,
      'POST /api/:customerId/users/userDismissalV2': save,
    },
  },
};
