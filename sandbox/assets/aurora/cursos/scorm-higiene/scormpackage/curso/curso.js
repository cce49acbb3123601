/*
 * A demo course like those of authoring tools. Looks for the SCORM run-time object in the windows around its
 * own.
 */
(() => {
  // Climbs at most seven windows. The top window is its own parent, which ends the climb early;
  // then the search starts again from the window that opened this one, if there is one.
  function findApi(from) {
    let place = from;
    for (let depth = 0; depth < 7; depth += 1) {
      if (place.API) return place.API;
      if (!place.parent || place.parent === place) break;
      place = place.parent;
    }
    return from.opener ? findApi(from.opener) : null;
  }

  const api = findApi(window);
  const byId = (id) => document.getElementById(id);
  // Without a run-time object the course still works: reading gives an empty text and writing does
  // nothing.
  const get = (name) => (api ? api.LMSGetValue(name) : '');
  const set = (name, value) => api?.LMSSetValue(name, String(value));

  // SCORM requires this call before any value is read or written.
  if (api) api.LMSInitialize('');
  byId('quem').textContent = get('cmi.core.student_name');

  const kept = get('cmi.suspend_data');
  // The stored text is the learner's note, `|#|`, then the choices, as in `my note|#|q1=1|q2=0`.
  // `keep` writes the same format, so change both together.
  const [texts = '', answers = ''] = kept.split('|#|');
  byId('nota').value = texts;
  // If nothing is stored, the loop runs once with an empty name, which matches no choice.
  for (const name of answers.split('|')) {
    const [question, value] = name.split('=');
    const choice = document.querySelector(`[name="${question}"][value="${value}"]`);
    if (choice) choice.checked = true;
  }

  const chosen = () => [...document.querySelectorAll('#teste :checked')];
  const keep = () => {
    const choices = chosen().map(({ name, value }) => `${name}=${value}`);
    set('cmi.suspend_data', `${byId('nota').value}|#|${choices.join('|')}`);
  };

  /* The platform stores no score, so calculate it again from the stored answers. */
  const score = () => Math.round((chosen().filter(({ value }) => value === '1').length / 3) * 100);

  // A first visit has no stored location, so it starts on page 1.
  let page = Number(get('cmi.core.lesson_location')) || 1;

  function show() {
    for (const section of document.querySelectorAll('section'))
      section.classList.toggle('aberta', section.id === `p${page}`);
    byId('andamento').value = page;
    // Page 4 shows the result and has no way back, so answers can't be changed after they are
    // sent.
    byId('voltar').hidden = page === 1 || page === 4;
    byId('seguir').hidden = page === 4;
    byId('seguir').textContent = page === 3 ? 'Enviar respostas' : 'Continuar';
    byId('pontos').textContent = score();
  }

  function finish() {
    set('cmi.core.score.raw', score());
    // With three questions, two right answers give 67 and pass, while one gives 33 and fails.
    set('cmi.core.lesson_status', score() >= 60 ? 'passed' : 'failed');
  }

  function go(to) {
    // Stores the answers before the page changes, and so before `finish` reports a score and the
    // commit sends it all.
    keep();
    page = to;
    set('cmi.core.lesson_location', page);
    if (page === 4) finish();
    if (api) api.LMSCommit('');
    show();
  }

  byId('voltar').addEventListener('click', () => go(page - 1));
  byId('seguir').addEventListener('click', () => go(page + 1));
  document.addEventListener('change', keep);
  window.addEventListener('pagehide', () => {
    keep();
    api?.LMSFinish('');
  });

  // Changes only the initial status, so that a later visit doesn't overwrite a pass or a fail.
  if (get('cmi.core.lesson_status') === 'not attempted') set('cmi.core.lesson_status', 'incomplete');
  show();
})();
