import { type ActivityTypeId, isActivityType, roundKindOf } from '../../src/data/activityTypeTable';
import { type Activity, type Alternative, newActivity } from '../world/activities';
import { demoActivityCertificate } from './certificates';
import { readFormQuestion } from './forms';

type Choice = Pick<Alternative, 'text' | 'is_correct'>;

/**
 * Choices: `- [x] right`, `- [ ] wrong`, `- (V) true statement`, `- (F) false statement`, `- survey choice`.
 */
const CHOICE = /^- (?:\[([x ])\] |\(([VF])\) )?(.+)$/;
const FIELD =
  /^(Tipo|Certo|Errado|Dica|Figura|Arquivo|Aberto|Link|Formatos|Código|Controles|Comentários): (.+)$/;

const readChoice = ([, box, verdict, text = '']: RegExpMatchArray): Choice => ({
  text,
  is_correct: box === 'x' || verdict === 'V',
});

const choicesIn = (lines: string[]): Choice[] =>
  lines.flatMap((line) => {
    const match = line.match(CHOICE);
    return match ? [readChoice(match)] : [];
  });

function typeOf(lines: string[], choices: Choice[]): ActivityTypeId {
  if (lines.some((line) => /^- \([VF]\)/.test(line))) return 'verdadeiro_falso';
  return choices.filter(({ is_correct }) => is_correct).length > 1
    ? 'multiplas_respostas'
    : 'multipla_escolha';
}

/** Statement of an activity. If a line contains HTML, the other lines become paragraphs. */
function statementIn(lines: string[]): string {
  const written = lines.filter((line) => !FIELD.test(line) && !CHOICE.test(line));
  const isMarkup = (line: string) => line.startsWith('<');
  if (!written.some(isMarkup)) return written.join('\n');
  return written.map((line) => (isMarkup(line) ? line : `<p>${line}</p>`)).join('');
}

/**
 * Address of an activity's file. HTML games only store the file name, because each game has a folder of its
 * own.
 */
function fileAt(name: string | undefined, type: ActivityTypeId, folder: string): string {
  if (!name || name.startsWith('{origin}') || type === 'ludica_html') return name ?? '';
  return `${folder}/arquivos/${name}`;
}

function readActivity(section: string, activity_id: number, folder: string): Activity {
  const [own = '', ...questions] = section.split(/^### /m);
  const [title = '', ...rest] = own.split('\n');
  const lines = rest.filter(Boolean);
  const fields = Object.fromEntries(
    lines.flatMap((line) => {
      const [, name = '', value] = line.match(FIELD) ?? [];
      return value ? [[name, value]] : [];
    }),
  );
  const choices = choicesIn(lines);
  const type = fields.Tipo ?? typeOf(lines, choices);
  if (!isActivityType(type)) throw new Error(`There is no type ${type}, which "${title}" names.`);
  const mayHide = type === 'multipla_escolha' && Boolean(fields.Dica);
  const firstWrong = choices.findIndex(({ is_correct }) => !is_correct);
  return newActivity({
    activity_id,
    activity_type: { activity_type_id: type },
    title,
    // Activities for goals, thanks or feedback have a code, because administrators can't save them without
    // one.
    external_code: roundKindOf(type) && `atividade_${activity_id}`,
    statement: statementIn(lines),
    image: fields.Figura ?? '',
    alternatives: choices.map((choice, index) => ({
      alternative_id: activity_id * 10 + index + 1,
      order: index + 1,
      allow_hide: mayHide && index === firstWrong,
      ...choice,
    })),
    form_questions: questions.map((text, index) =>
      readFormQuestion(text, choicesIn(text.split('\n')), activity_id * 100 + index + 1),
    ),
    allow_hint: Boolean(fields.Dica),
    hint: fields.Dica ?? '',
    allow_eliminate_alternative: mayHide,
    feedback_true: fields.Certo ?? '',
    feedback_false: fields.Errado ?? '',
    display_search_indicators: type.startsWith('pesquisa'),
    [type === 'vimeo' ? 'video_id' : 'url']: fields.Link ?? '',
    file: fileAt(fields.Arquivo, type, folder),
    accepted_exts: (fields.Formatos?.split(', ') ?? []) as Activity['accepted_exts'],
    automatic: type === 'uploadPontuacao',
    parameters: fields.Código ?? '',
    preview_in_player: fields.Aberto === 'sim',
    display_controls: fields.Controles !== 'não',
    comment_moment_answer_id: fields.Comentários === 'depois' ? 3 : 1,
    activity_certificate: type === 'certificado' ? [demoActivityCertificate(activity_id, title)] : undefined,
  });
}

/**
 * Reads activities from Markdown. Each heading starts an activity, followed by its statement, choices and
 * fields.
 */
export const readActivities = (texts: string[], firstId: number, folder: string): Activity[] =>
  texts
    .flatMap((text) => text.split(/^## /m).slice(1))
    .map((section, index) => readActivity(section, firstId + index, folder));

/** Reads questions that train skills. The order of the texts matches that of the company's skills. */
export function readTraining(texts: string[], firstId: number, folder: string, firstSkillId: number) {
  const activities: Activity[] = [];
  for (const [place, text] of texts.entries()) {
    const trained = readActivities([text], firstId + activities.length, folder);
    activities.push(...trained.map((activity) => ({ ...activity, skill_id: firstSkillId + place })));
  }
  return activities;
}
