// Messages for a page whose files are late or missing. The page can't show them itself.
{
  const texts = {
    en: ['This page is still loading.', 'This page could not be opened.', 'Try again'],
    es: ['Esta página todavía se está cargando.', 'No se pudo abrir esta página.', 'Intentar de nuevo'],
    pt: ['Esta página ainda está carregando.', 'Não foi possível abrir esta página.', 'Tentar de novo'],
  };
  const [late, missing, tryAgain] = texts[navigator.language.slice(0, 2)] ?? texts.pt;

  // The message looks the same with and without the style sheets of a page.
  const style = `
    .LoadFailure {
      position: fixed; inset: 24vh 0 auto; display: grid; gap: 16px; justify-items: center; width: fit-content;
      margin: 0 auto; padding: 24px; border-radius: 12px; background: #fff; box-shadow: 0 1px 3px #14283c33;
      color: #222; font: 1rem 'Nunito Variable', sans-serif; text-align: center;
    }
    .LoadFailure > * { all: revert; margin: 0; font: inherit; }
    .LoadFailure > button {
      min-height: 44px; padding: 0 24px; border: 0; border-radius: 8px; background: #0b6fbf; color: #fff;
      font-weight: 700; cursor: pointer;
    }
    .LoadFailure > button:disabled { background: #ddd; color: #555; cursor: progress; }`;

  /** Fills the element that the page's script would fill, or the whole page. */
  const tell = (text, button = '') => {
    (document.getElementById('root') ?? document.body).innerHTML =
      `<style>${style}</style><div class="LoadFailure" role="alert"><p>${text}</p>${button}</div>`;
  };

  // Pages without this element have contents of their own from the start.
  const isEmpty = () => document.getElementById('root')?.hasChildNodes() === false;
  setTimeout(() => isEmpty() && tell(late), 10_000 - performance.now());

  // Browsers show nothing and start no script while they wait for the page's style sheet. Without it, the
  // application says that it could not be opened.
  let patience = setTimeout(() => {
    const hanging = [...document.querySelectorAll('link[rel=stylesheet]')].filter(({ sheet }) => !sheet);
    for (const link of hanging) link.remove();
    // Firefox goes on waiting for a style sheet that has been removed.
    if (hanging.length) patience = setTimeout(tellMissing, 1000);
  }, 30_000);

  /** Loads a file anew if the browser has kept an error or a web page in its place. */
  const replaceError = async (file) => {
    const signal = AbortSignal.timeout(30_000);
    const kept = await fetch(file, { cache: 'only-if-cached', mode: 'same-origin', signal });
    if (kept.ok && !kept.headers.get('content-type')?.includes('html')) return;
    await (await fetch(file, { cache: 'reload', signal })).blob();
  };

  window.openAgain = async () => {
    const buttons = document.querySelectorAll('.LoadFailure button');
    for (const button of buttons) button.disabled = true;
    const files = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/assets/'));
    await Promise.allSettled(files.map(({ name }) => replaceError(name)));
    location.reload();
    // People may stay if the page asks them before it closes.
    for (const button of buttons) button.disabled = false;
  };

  window.tellMissing = () => {
    tell(missing, `<button type="button" onclick="openAgain()">${tryAgain}</button>`);
    const message = document.querySelector('.LoadFailure');
    // The page may open after all, because browsers request a file again for the next script that imports it.
    addEventListener('online', () => message.isConnected && openAgain());
  };
  const tellMissingScript = ({ target }) => target.type === 'module' && tellMissing();
  addEventListener('error', tellMissingScript, { capture: true });

  addEventListener('DOMContentLoaded', () => {
    clearTimeout(patience);
    // Later scripts are companies' own, and the page works without them.
    removeEventListener('error', tellMissingScript, { capture: true });
  });
}
