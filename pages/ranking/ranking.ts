/*
 * Fills the page with translated labels, then fetches the ranking and replaces the loading message
 * with the table. If that fails, the message changes to an error text and a button appears that
 * runs the same steps again. The elements are looked up by id while the module runs, so the page
 * must contain them by then.
 */
import './ranking.css';
import { loginLanguage } from '~/core/translation/loginText';
import { inOwnLanguage } from '../ownLanguage';
import { type LeaderboardRow, removeFavicon, renderLeaderboard } from './leaderboard';

const TEXTS = {
  position: { 'pt-BR': 'Posição', 'en-US': 'Position', 'es-ES': 'Posición' },
  name: { 'pt-BR': 'Nome', 'en-US': 'Name', 'es-ES': 'Nombre' },
  score: { 'pt-BR': 'Pontos', 'en-US': 'Points', 'es-ES': 'Puntos' },
  loading: { 'pt-BR': 'Carregando...', 'en-US': 'Loading...', 'es-ES': 'Cargando...' },
  failed: {
    'pt-BR': 'Não foi possível carregar o ranking.',
    'en-US': 'The ranking could not be loaded.',
    'es-ES': 'No se pudo cargar el ranking.',
  },
  again: { 'pt-BR': 'Tentar de novo', 'en-US': 'Try again', 'es-ES': 'Intentar de nuevo' },
};

const table = document.getElementById('ranking') as HTMLTableElement;
const message = document.getElementById('message')!;
const again = document.getElementById('again')!;

/** Loads the company's ranking from the page's folder. */
async function loadLeaderboard(): Promise<LeaderboardRow[]> {
  // The signal also covers reading the body, so a stalled download ends in the error message, too.
  const response = await fetch('leaderboard.json', { signal: AbortSignal.timeout(60_000) });
  if (!response.ok) throw new Error(`leaderboard.json answered ${response.status}`);
  return response.json();
}

async function show() {
  again.hidden = true;
  message.textContent = inOwnLanguage(TEXTS.loading);
  try {
    renderLeaderboard(await loadLeaderboard(), table);
    // The button is hidden at this point, so the learner can't start another load that would
    // append the rows twice.
    message.remove();
    table.hidden = false;
  } catch (error) {
    console.error(error);
    message.textContent = inOwnLanguage(TEXTS.failed);
    again.hidden = false;
  }
}

removeFavicon();
document.documentElement.lang = loginLanguage();
// Each id is also a key of TEXTS, so rename both together.
for (const id of ['position', 'name', 'score', 'again'] as const) {
  document.getElementById(id)!.textContent = inOwnLanguage(TEXTS[id]);
}
again.addEventListener('click', show);
show();
