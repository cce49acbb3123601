/*
 * Turns a learner's certificate record into the texts and data from which the service draws a
 * file. Each placeholder name maps to a function that reads its value from the record, and filling
 * a template calls these functions as it meets the names. The front text and the course content
 * are filled separately, each from its own template. The print data then combines both with
 * addresses and settings from the same record.
 */
import { escape as escapeMarkup } from 'es-toolkit';
import { appConfig } from '../config';
import { formatMinutesAsHoursMinutes, formatSecondsAsClock } from '../time/clocks';
import { formatDate } from '../time/dates';
import type { Translate } from '../translation/translate';
import { CertificateStatus, certificateAddress, type UserCertificateDetail } from './userCertificates';

const SOURCE_KEYS = {
  TR: 'vyx.admin.CertificateView.LblSourceTrack',
  RD: 'vyx.admin.CertificateView.LblSourceRound',
  AT: 'vyx.admin.CertificateView.LblSourceActivity',
};
/**
 * An annulled certificate has no entry, so its `{{Status}}` becomes empty.
 */
const STATUS_KEYS: Record<number, string> = {
  [CertificateStatus.active]: 'vyx.admin.CertificateView.LblStatusActive',
  [CertificateStatus.expired]: 'vyx.admin.CertificateView.LblStatusExpired',
};

/**
 * An empty date is returned as it is, without formatting; `fill` later turns it into an empty
 * text.
 */
const longDate = (date: string | null | undefined) => date && formatDate(date, 'pt-BR', 'long');

/**
 * The source decides which record counts: the activity for `AT`, the track for `TR`, otherwise the
 * module.
 */
function customText({ source_id, track, round, activity }: UserCertificateDetail) {
  if (source_id === 'AT') return activity?.certificate_additional_field_text;
  return (source_id === 'TR' ? track : round)?.additional_field_text;
}

function programContentOf({ source_id, track, round, activity }: UserCertificateDetail): string {
  // The content can also be the word `null` as a text. It counts as no content, or it would be
  // printed.
  const content =
    source_id === 'AT' ? activity?.text_verse : (source_id === 'TR' ? track : round)?.program_content;
  return content && content !== 'null' ? content : '';
}

/**
 * Can return anything: `fill` turns every falsy result into an empty text, so functions may pass
 * on undefined, null or 0.
 */
type Tag = (certificate: UserCertificateDetail, t: Translate) => unknown;

/** Escapes names, because people can enter anything as their own or a course's name. */
const text =
  (read: Tag): Tag =>
  (certificate, t) =>
    escapeMarkup(String(read(certificate, t) || ''));

/** The value of each placeholder. */
const CERTIFICATE_TEXT_TAGS: Record<string, Tag> = {
  // Dates, durations and translated labels skip `text`, since they are not names that people
  // enter.
  Date: ({ issue_date }) => longDate(issue_date),
  CertificateId: text(({ user_certificate_guid }) => user_certificate_guid),
  Source: ({ source_id }, t) => t(SOURCE_KEYS[source_id]),
  UserId: text(({ user }) => user?.user_id),
  UserLogin: text(({ user }) => user?.login),
  UserName: text(({ user }) => user?.name),
  UserDocument: text(({ user }) => user?.document),
  CompetitionId: text(({ competition }) => competition?.competition_id),
  CompetitionName: text(({ competition }) => competition?.name),
  TrackId: text(({ track }) => track?.track_id),
  TrackName: text(({ track }) => track?.name),
  // A workload of 90 becomes `01h:30m`; a missing one or the number 0 leaves the place empty.
  Workload: ({ track }) => track?.workload && formatMinutesAsHoursMinutes(track.workload),
  RoundId: text(({ round }) => round?.round_id),
  RoundName: text(({ round }) => round?.name),
  RoundWorkload: ({ round }) => round?.workload && formatMinutesAsHoursMinutes(round.workload),
  StartDate: ({ start_date }) => longDate(start_date),
  EndDate: ({ end_date }) => longDate(end_date),
  // Counted in seconds, unlike the workloads: 3725 becomes `01:02:05`.
  TotalTime: ({ access_time }) => access_time && formatSecondsAsClock(access_time),
  ExpireDate: ({ expiration_date }) => longDate(expiration_date),
  // The status is looked up first, so that `t` is never called without a key.
  Status: ({ status_id }, t) => STATUS_KEYS[status_id] && t(STATUS_KEYS[status_id]),
  Custom1: customText,
  ProgramContent: programContentOf,
};

/** Replaces all placeholders in one pass, so that a value cannot contain another placeholder. */
const fill = (markup: string, certificate: UserCertificateDetail, t: Translate) =>
  markup
    .replace(/\{\{(\w+)\}\}/g, (placeholder, name: string) => {
      const tag = CERTIFICATE_TEXT_TAGS[name];
      // An unknown placeholder stays in the text as written. As the result of a function, a value
      // is inserted literally, so `$&` in a name has no special meaning.
      return tag ? String(tag(certificate, t) || '') : placeholder;
    })
    .replaceAll('<p>null</p>', '<p></p>');

/** Fills the certificate's text and its course content with the learner's data. */
export const fillCertificateText = (certificate: UserCertificateDetail, t: Translate) => ({
  certificateText: fill(certificate.certificate?.text ?? '', certificate, t),
  programContent: fill(programContentOf(certificate), certificate, t),
});

/** The data that the service needs to create a file from a certificate. */
export function certificatePrintData(record: UserCertificateDetail, t: Translate) {
  // `source_id` also picks the title: an activity has its own, while tracks and modules use the
  // template's.
  const { certificate, activity, source_id, customer_id, user_certificate_guid } = record;
  const { certificateText, programContent } = fillCertificateText(record, t);
  // Goes out twice: plain as `url`, and percent-encoded as `qrcode_url`.
  const url = certificateAddress(user_certificate_guid);
  return {
    backgroundUrl: certificate?.background_url,
    certificateContent: programContent,
    certificateId: certificate?.certificate_id,
    certificateGuid: user_certificate_guid,
    certificateText,
    customCssUrl: `${appConfig().s3.BASE_BUCKET_URL}/${customer_id}/custom/custom-vyx.css?r=${Date.now()}`,
    description: record.track?.name,
    enable_qrcode: certificate?.enable_qrcode,
    qrcode_position_id: certificate?.qrcode_position_id,
    qrcode_url: encodeURIComponent(url),
    title: source_id === 'AT' ? activity?.certificate_title : certificate?.title,
    url,
    user_name: record.user?.name,
    verse_background_url: certificate?.verse_background_url,
  };
}
