/*
 * Fills short templates from one record and compares the resulting text, with rows that change
 * single fields of the record.
 */
import { expect, test } from 'vitest';
import { fillCertificateText } from './certificateText';
import type { UserCertificateDetail } from './userCertificates';

/**
 * The name contains markup and a placeholder, to show that values are escaped and not filled
 * again. 3725 seconds are 1 h, 2 min and 5 s, hence `01:02:05`; 90 minutes give `01h:30m`.
 */
const RECORD = {
  source_id: 'TR',
  status_id: 1,
  issue_date: '2026-03-05T10:00:00',
  access_time: 3725,
  certificate: { certificate_id: 1 },
  track: {
    track_id: 7,
    name: 'Café & <b>leite</b>',
    workload: 90,
    program_content: '<p>Oi, {{UserName}}</p>',
  },
  user: { user_id: 1, login: 'ana', name: '<img src=x> {{UserLogin}}' },
} as UserCertificateDetail;

/**
 * The translator returns its key, so rows expect keys. `certificate` comes after `changes`, so a
 * row cannot replace it.
 */
const textOf = (text: string, changes: Partial<UserCertificateDetail> = {}) =>
  fillCertificateText({ ...RECORD, ...changes, certificate: { certificate_id: 1, text } }, (key) => key)
    .certificateText;

// Missing values and a status without a label become empty, while an unknown placeholder stays
// visible.
test.each<[text: string, filled: string, changes?: Partial<UserCertificateDetail>]>([
  ['{{UserName}}, {{UserName}}', Array(2).fill('&lt;img src=x&gt; {{UserLogin}}').join(', ')],
  ['{{TrackName}} {{Workload}} {{TotalTime}}', 'Café &amp; &lt;b&gt;leite&lt;/b&gt; 01h:30m 01:02:05'],
  ['{{Date}}{{ExpireDate}}{{RoundName}}', '05 de março de 2026'],
  ['{{Status}}', 'vyx.admin.CertificateView.LblStatusExpired', { status_id: 2 }],
  ['{{Status}}', '', { status_id: 3 }],
  ['{{ProgramContent}}{{Unknown}}<p>null</p>', '<p>Oi, {{UserName}}</p>{{Unknown}}<p></p>'],
  ['{{ProgramContent}}', '', { track: { track_id: 7, name: '', program_content: 'null' } }],
  ['{{Custom1}}', 'Turma 3', { source_id: 'AT', activity: { certificate_additional_field_text: 'Turma 3' } }],
])('a certificate’s text "%s" is filled to "%s"', (text, filled, changes) =>
  expect(textOf(text, changes)).toBe(filled),
);
