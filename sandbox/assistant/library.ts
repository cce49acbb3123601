import { escape as escapeMarkup, orderBy } from 'es-toolkit';
import any from './content/any.md?raw';
import leadership from './content/leadership.md?raw';
import safety from './content/safety.md?raw';
import sales from './content/sales.md?raw';
import service from './content/service.md?raw';
import welcome from './content/welcome.md?raw';

interface TrackText {
  name: string;
  /**
   * Beginnings of words. If a company's description contains one of them, the assistant proposes this track.
   */
  words: string[];
  modules: { name: string; text: string }[];
}

export function readTrack(text: string): TrackText {
  const [head = '', ...sections] = text.split(/^# /m).slice(1);
  const [name = ''] = head.split('\n');
  const [, words = ''] = head.match(/^Palavras: (.+)$/m) ?? [];
  const modules = sections.map((section) => ({ name: section.split('\n')[0] ?? '', text: section }));
  return { name, words: words.split(', '), modules };
}

/** Tracks that the assistant can propose. The first one suits every company. */
const [WELCOME, ...SUBJECTS] = [welcome, service, sales, leadership, safety].map(readTrack) as [
  TrackText,
  ...TrackText[],
];
const MODULES = [WELCOME, ...SUBJECTS].flatMap(({ modules }) => modules);
const MOST_SUBJECTS = 2;

/** Proposes tracks and modules that match the description of a company. */
export function proposeTracks(description: string) {
  const told = description.toLowerCase();
  const hits = ({ words }: TrackText) => words.filter((word) => told.includes(word)).length;
  const fitting = orderBy(SUBJECTS.filter(hits), [hits], ['desc']).slice(0, MOST_SUBJECTS);
  return [WELCOME, ...(fitting.length ? fitting : SUBJECTS.slice(0, 1))].map(({ name, modules }) => ({
    name,
    rounds: modules.map((module) => ({ name: module.name })),
  }));
}

/** Text with the activities for a module. Modules with an unknown name get general activities. */
export const textFor = (name: string): string =>
  MODULES.find((module) => module.name === name)?.text ??
  any.replaceAll('{módulo}', () => escapeMarkup(name.replace(/\s+/g, ' ')));
