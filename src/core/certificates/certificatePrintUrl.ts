import { escape as escapeMarkup } from 'es-toolkit';
import { minutesToClock } from '../time/clocks';
import { formatDate } from '../time/dates';
import { backgroundAddress } from './backgroundAddress';

type Id = string | number;

interface PrintedCertificate {
  customerId: string;
  certificate: {
    backgroundUrl?: string | null;
    background_url?: string | null;
    verseBackgroundUrl?: string | null;
    verse_background_url?: string | null;
    certificateId?: Id;
    certificate_id?: Id;
    title?: string | null;
    text?: string | null;
    textVerse?: string | null;
  };
  user?: { userId?: Id; user_id?: Id; name?: string; login?: string; document?: string | null };
  track?: { trackId?: Id; track_id?: Id; description?: string };
  date?: Date | string;
  /** of the track, as it is to be read */
  workload?: string;
  round?: { roundId?: Id; round_id?: Id; name?: string };
  /** of the module, in minutes */
  roundWorkload?: number | string;
  /** shows the placeholders themselves */
  isPreview?: boolean;
}

/** Stored templates hold their markup in part as text, with line breaks that are meant to be seen. */
const cleanTemplate = (template: string) =>
  template
    .replaceAll('\n', '<br>')
    .replaceAll('&nbsp;', ' ')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replace(/[\r\t]/g, '');

function valuesOf({ user, track, date, workload, round, roundWorkload }: PrintedCertificate) {
  return {
    UserName: user?.name,
    TrackName: track?.description,
    Date: date && formatDate(date, 'pt-BR', 'day'),
    UserLogin: user?.login,
    UserDocument: user?.document,
    Workload: workload,
    TrackId: track?.trackId ?? track?.track_id,
    UserId: user?.userId ?? user?.user_id,
    RoundId: round?.roundId ?? round?.round_id,
    RoundName: round?.name,
    RoundWorkload: minutesToClock(roundWorkload),
  } satisfies Record<string, Id | null | undefined>;
}

/** What is printed on the back is laid out by its markup alone. */
const cleanBack = (template: string) => template.replace(/[\r\n\t]/g, '').replace('<br>;', '');

/** These stand in a text as they are; around the others there is a blank. */
const NAMES = ['UserName', 'TrackName', 'Date', 'UserLogin', 'UserDocument'];

/** The names go in last: they are text, and nothing in them is markup or a placeholder. */
function fill(template: string, values: Record<string, unknown>) {
  return cleanTemplate(template).replace(/\{\{(\w+)\}\}/g, (placeholder, name: string) => {
    if (!Object.hasOwn(values, name)) return placeholder;
    const blank = NAMES.includes(name) ? '' : ' ';
    return `<b>${blank}${escapeMarkup(String(values[name] ?? ''))}${blank}</b>`;
  });
}

/** The address of the page that prints a certificate, which reads all that it shows from there. */
export function buildCertificatePrintUrl(printed: PrintedCertificate): string {
  const { customerId, certificate, isPreview } = printed;
  const values = isPreview ? {} : valuesOf(printed);
  const background = certificate.backgroundUrl || certificate.background_url;
  const verseBackground = certificate.verseBackgroundUrl || certificate.verse_background_url;
  const { text, textVerse } = certificate;

  const parts: Record<string, string> = {
    bg: background ? backgroundAddress(customerId, background) : '',
    title: certificate.title ?? '',
  };
  if (text) parts.text = `<p>${fill(text, values)}</p>`;
  if (verseBackground || textVerse) {
    parts.verseUrl = verseBackground ? backgroundAddress(customerId, verseBackground) : 'null';
    parts.verseText = `<p>${fill(cleanBack(textVerse ?? ''), values)}</p>`;
  }
  const customer = encodeURIComponent(customerId);
  const id = encodeURIComponent(certificate.certificateId ?? certificate.certificate_id ?? '');
  const rest = Object.entries(parts).map(([name, value]) => `&${name}=${encodeURIComponent(value)}`);
  return `/certificates/CertificatePrint.html?customerId=${customer}?certificateId=${id}${rest.join('')}`;
}
