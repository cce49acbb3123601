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
  /** the track's workload as a readable text */
  workload?: string;
  round?: { roundId?: Id; round_id?: Id; name?: string };
  /** the module's workload in minutes */
  roundWorkload?: number | string;
  /** true to show the placeholders instead of values */
  isPreview?: boolean;
}

/** Stored templates mix HTML with escaped HTML and plain line breaks. Converts everything to HTML. */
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

/** Removes line breaks from the text on the certificate's back, where only the HTML sets the layout. */
const cleanBack = (template: string) => template.replace(/[\r\n\t]/g, '').replace('<br>;', '');

/** Placeholders whose value is inserted without a space before and after it. */
const NAMES = ['UserName', 'TrackName', 'Date', 'UserLogin', 'UserDocument'];

/**
 * Cleans the template before the values go in. Cleaning the values, too, would turn escaped characters in
 * names into HTML.
 */
function fill(template: string, values: Record<string, unknown>) {
  return cleanTemplate(template).replace(/\{\{(\w+)\}\}/g, (placeholder, name: string) => {
    if (!Object.hasOwn(values, name)) return placeholder;
    const blank = NAMES.includes(name) ? '' : ' ';
    return `<b>${blank}${escapeMarkup(String(values[name] ?? ''))}${blank}</b>`;
  });
}

/** The address of the print page, whose parameters hold everything on the certificate. */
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
