import './ranking.css';
import { type LeaderboardRow, removeFavicon, renderLeaderboard } from './leaderboard';

const table = document.getElementById('ranking') as HTMLTableElement;
const message = document.getElementById('message')!;
const again = document.getElementById('again')!;

/** The company's own list lies beside its page. */
async function loadLeaderboard(): Promise<LeaderboardRow[]> {
  const response = await fetch('leaderboard.json', { signal: AbortSignal.timeout(60_000) });
  if (!response.ok) throw new Error(`leaderboard.json answered ${response.status}`);
  return response.json();
}

async function show() {
  again.hidden = true;
  message.textContent = 'Carregando...';
  try {
    renderLeaderboard(await loadLeaderboard(), table);
    message.remove();
    table.hidden = false;
  } catch (error) {
    console.error(error);
    message.textContent = 'Não foi possível carregar o ranking.';
    again.hidden = false;
  }
}

removeFavicon();
again.addEventListener('click', show);
show();
