import { addMinutes } from 'date-fns';
import type { Activity } from '../../world/activities';
import type { Participant } from '../../world/meetings';
import type { DemoTrack } from '../environments';
import { AURORA_ACTIVITIES } from './content';

/**
 * Activities that need more than the application: files to hand in, classes, meetings and another provider's
 * course.
 */
export const PRACTICE: DemoTrack = {
  description: 'Na prática',
  steps: { 101: '', 104: '', 105: '' },
  rounds: [
    {
      name: 'Do leite ao vivo',
      description: 'Uma foto, uma aula presencial e uma aula ao vivo.',
      activities: ['Seu melhor coração', 'Aula no balcão-modelo', 'Vaporização ao vivo'],
    },
    { name: 'Ficha de prova', activities: ['Ficha de prova assinada'] },
    {
      name: 'Encontros ao vivo',
      activities: ['Bate-papo com o produtor', 'Perguntas ao mestre de torra', 'Plantão de dúvidas'],
      allow_navigation: true,
    },
    { name: 'Um curso da escola parceira', activities: ['Fotografia: luz natural'] },
  ],
};

/** Start and end of each class in minutes from now. Some are running, one is in the future, one is over. */
const CLASSES: Record<string, [from: number, to: number]> = {
  'Vaporização ao vivo': [-20, 70],
  'Perguntas ao mestre de torra': [3000, 3060],
  'Bate-papo com o produtor': [-180, -120],
  'Plantão de dúvidas': [-60, 240],
};

const momentAt = (now: Date, minutes: number) => addMinutes(now, minutes).toISOString();

export const withClasses = (activities: Activity[], now: Date): Activity[] =>
  activities.map((activity) => {
    const times = CLASSES[activity.title];
    if (!times) return activity;
    const { title: name, statement: description } = activity;
    const [start_date, end_date] = [momentAt(now, times[0]), momentAt(now, times[1])];
    const meeting = { start_date, end_date, name, description };
    return activity.activity_type.activity_type_id === 'zoom'
      ? { ...activity, zoom_activity: { ...meeting, user_zoom_id: 1 } }
      : { ...activity, teams_activity: { ...meeting, user_teams_id: 1 } };
  });

/** Records that a person joined a class at its start. */
export function attended(title: string, user_id: number, now: Date): Participant {
  const { activity_id } = AURORA_ACTIVITIES.find((activity) => activity.title === title)!;
  return { activity_id, user_id, joined_at: momentAt(now, CLASSES[title]![0]) };
}
