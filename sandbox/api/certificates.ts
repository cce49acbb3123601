/*
 * Manages certificate templates, draws certificates as files, issues them and lists who has
 * completed a track. Drawing uses the texts sent in the request and not the stored templates:
 * `linesOf` turns them into lines, which become an SVG picture or a PDF. The completion list is
 * worked out from attempts on each request, and `issue` leaves the decision about a new
 * certificate to `issueCertificate`. Templates live in `instance.certificates` and are changed in
 * place.
 */
import { escape as escapeMarkup, orderBy, sumBy } from 'es-toolkit';
import { type Call, Created, type Family } from '../kit/family';
import { pageOf } from '../kit/lists';
import { pdf } from '../kit/pdf';
import { nothingFound, refuse } from '../kit/refusal';
import { zip } from '../kit/zip';
import { everyAttemptAt } from '../world/attempts';
import { certifiesPassed, completionsOf } from '../world/completions';
import type { Environment } from '../world/environments';
import type { Certificate, Instance } from '../world/instance';
import { type Person, presentPeople } from '../world/people';
import { inReach, personInReach } from '../world/reach';
import { scoringIn, shownRounds } from '../world/results';
import { findRound } from '../world/rounds';
import type { Track } from '../world/tracks';
import { certificatesOf, findCertificate, issueCertificate } from '../world/userCertificates';
import { nextId } from '../world/world';

/** Texts of a certificate. Pages send them to get a picture or a PDF. */
interface PrintData {
  certificateGuid?: string;
  certificateText?: string;
  title?: string;
  description?: string;
  user_name?: string;
}

/**
 * Gives the lines in printing order, with an empty text for a missing field, so there are four
 * each time. Each tag in the certificate text becomes a space, which keeps the words on its two
 * sides apart.
 */
const linesOf = ({ title = '', user_name = '', description = '', certificateText = '' }: PrintData) => [
  title,
  user_name,
  description,
  certificateText.replace(/<[^>]*>/g, ' ').trim(),
];

/** A simple picture of a certificate, with the texts only. */
function picture(data: PrintData): Uint8Array {
  // The first line is large and the rest small, 60 units apart: they sit at 160, 220, 280 and 340.
  // Escaping is needed because a "&" or "<" in a name would otherwise break the SVG.
  const lines = linesOf(data).map(
    (line, index) =>
      `<text x="60" y="${160 + index * 60}" font-size="${index ? 26 : 48}">${escapeMarkup(line)}</text>`,
  );
  const page = `<rect width="1120" height="790" fill="#fffdf8"/>${lines.join('')}`;
  return Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="1120" height="790">${page}</svg>`);
}

function draw({ world, instance, files, query, body }: Call) {
  const data = body<PrintData>();
  // Any other value, or none, gives a PDF. The file extension and the content both follow this
  // flag and have to stay in step.
  const isPicture = query.get('fileExtension') === 'image';
  const name = `${nextId(world)}.${isPicture ? 'svg' : 'pdf'}`;
  const path = `${instance.customer_id}/certificados/emitidos/${name}`;
  files.save(path, isPicture ? picture(data) : pdf(linesOf(data)));
  // `{origin}` is sent literally; it has no dollar sign and isn't filled in here.
  return { result: { certificate_url: `{origin}/files/${path}` } };
}

/**
 * Starting values for a template; the request can override each of them when one is created.
 */
const newCertificate: Omit<Certificate, 'certificate_id'> = {
  name: '',
  title: '',
  text: '',
  background_url: '',
  verse_background_url: '',
  enable_qrcode: false,
  qrcode_position_id: 2,
  is_default: false,
  status: true,
};

const ownerOf = (call: Call) => personInReach(call, call.param('userId'), 'user/edit', 'certificate/print');

interface HistoryQuery {
  /** Track ids. */
  course_external_codes: (string | number)[];
  /** User ids; empty for everybody. */
  users: number[];
}

/** Default page size. */
const PAGE = 50;

/** People who have completed a track by the rules of its certificate, latest first. */
function completionsIn(instance: Instance, environment: Environment, track: Track, people: Person[]) {
  const { competition_id } = environment.record;
  const { track_id, description } = track.record;
  const pointsAt = scoringIn(instance, environment);
  const mustPass = certifiesPassed(track);
  // People without a completion give an empty list, which `flatMap` drops.
  const found = people.flatMap((person) => {
    // `findLast(Boolean)` skips empty entries and takes the last real completion.
    const completion = completionsOf(instance, track.rounds, person.user_id, { mustPass }).findLast(Boolean);
    return completion ? [{ person, ...completion }] : [];
  });
  // Sorting comes before the mapping, while `completed_at` is still a date. The score adds up the
  // shown rounds from all of the person's attempts there, not just those of this completion.
  // `first_start_date` is the first `started_at` in text order, or null if no attempt has one.
  return orderBy(found, ['completed_at'], ['desc']).map(({ person, completed_at, attempts }) => ({
    user_id: person.user_id,
    user_name: person.name,
    user_login: person.login,
    user_document: person.document ?? '',
    user_language_id: person.language_id,
    progress: 100,
    score: sumBy(shownRounds({ tracks: [track] }), (round) =>
      pointsAt(round, person.user_id, everyAttemptAt(instance, round, person.user_id)),
    ),
    course_id: track_id,
    course_name: description,
    competition_id,
    entity_type_id: 'TR',
    first_start_date: attempts.flatMap(({ started_at }) => started_at ?? []).sort()[0] ?? null,
    finalization_date: completed_at.toISOString(),
  }));
}

/** Lists who has completed the requested tracks. */
function listCompletions({ instance, person, query, body }: Call) {
  const { course_external_codes, users } = body<HistoryQuery>();
  // Reach is applied first and the requested users narrow it further, so ids outside the
  // administrator's reach are left out without an error.
  const people = inReach(instance, person, presentPeople(instance), 'certificate/print').filter(
    ({ user_id }) => !users.length || users.includes(user_id),
  );
  // Rows are joined track by track, so "latest first" holds within a track and not across the
  // whole list. Track ids may arrive as numbers or texts and are compared as texts.
  const rows = instance.environments.flatMap((environment) =>
    environment.tracks
      .filter(({ record }) => course_external_codes.map(String).includes(String(record.track_id)))
      .flatMap((track) => completionsIn(instance, environment, track, people)),
  );
  const skip = Number(query.get('skip') ?? 0);
  // `skip` counts rows here, not pages: with `skip` 100 and no `take`, the rows at indexes 100 to
  // 149 are sent. `count` is the total before paging.
  return { count: rows.length, results: rows.slice(skip, skip + Number(query.get('take') ?? PAGE)) };
}

/**
 * Issues a certificate to the signed-in person, never to somebody else. Reads only the ids of the module and
 * the activity from the request.
 */
function issue({ world, instance, person, param, body, clock }: Call) {
  if (param('userId') !== String(person.user_id))
    throw refuse(403, 'Cada pessoa pede só o próprio certificado.');
  // A missing id becomes 0 and is passed on like any other.
  const { round_id = 0, activity_id = 0 } = body<{ round_id?: number; activity_id?: number }>();
  issueCertificate({ world, instance, person, now: clock.now() }, findRound(instance, round_id), activity_id);
  return new Created();
}

export const certificates: Family = {
  visitors: {
    'GET /api/certificates/guid/:guid': ({ world, param, clock }) => ({
      result: findCertificate(world, param('guid'), clock.now()),
    }),
  },

  people: {
    'GET /api/:customerId/certificates': ({ instance, query }) =>
      pageOf(instance.certificates, query, ['certificate_id', 'name']),
    'GET /api/:customerId/certificates/:certificateId': ({ instance, param }) => ({
      result: instance.certificates.find(
        ({ certificate_id }) => String(certificate_id) === param('certificateId'),
      ),
    }),
    'GET /api/:customerId/certificates/user/:userId': (call) =>
      pageOf(certificatesOf(call.instance, ownerOf(call), call.clock.now()), call.query, []),
    'POST /api/:customerId/certificates/user/:userId/': issue,
    'POST /api/:customerId/certificates/saveCertificateToPdf': draw,
  },

  editors: {
    'certificate/edit': {
      'POST /api/:customerId/certificates': ({ world, instance, body }) => {
        // Later entries win: the request overrides the starting values, and the new id overrides
        // an id in the request.
        const certificate = {
          ...newCertificate,
          ...body<Partial<Certificate>>(),
          certificate_id: nextId(world),
        };
        instance.certificates.push(certificate);
        return new Created(certificate);
      },
      'PUT /api/:customerId/certificates/:certificateId': ({ instance, param, body }) => {
        const certificate = instance.certificates.find(
          ({ certificate_id }) => String(certificate_id) === param('certificateId'),
        );
        if (!certificate) throw nothingFound();
        const { certificate_id } = certificate;
        // The original id is written last. A request for certificate 4 that carries the id 9
        // changes the other fields and leaves the 4. Fields that aren't sent keep their values.
        return Object.assign(certificate, body<Partial<Certificate>>(), { certificate_id });
      },
    },
    'certificate/print': {
      'POST /api/:customerId/attempts/historyData': listCompletions,
      'POST /api/:customerId/certificates/exportCertificateInBatch': ({ body }) => {
        // The running number keeps file names distinct when two entries have the same name or
        // none, as in "1-certificado.pdf" and "2-certificado.pdf".
        const entries = body<PrintData[]>().map((data, index) => ({
          name: `${index + 1}-${data.user_name ?? 'certificado'}.pdf`,
          bytes: pdf(linesOf(data)),
        }));
        return new Response(zip(entries) as BodyInit, { headers: { 'content-type': 'application/zip' } });
      },
    },
  },
};
