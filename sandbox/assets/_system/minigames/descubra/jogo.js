/* Game: guess a word letter by letter. */
(async () => {
  const { conversa } = window;
  const byId = (id) => document.getElementById(id);
  // The answer isn't used, but the game doesn't go on until the page has replied.
  await conversa.pergunte('verifyActivityStatus', 'retrieveActivityStatus');
  const { param = {}, hints = [], labels = {}, tries = 6 } = await conversa.parametros();
  // Splits accents from their letters and drops them, so that the button E also uncovers é.
  const plain = (text) => text.normalize('NFD').replace(/\p{M}/gu, '').toUpperCase();
  const word = param.sWord ?? '';
  const found = new Set();
  let left = tries;

  // Spaces, hyphens and digits are never hidden, so the player needn't guess them.
  const isHidden = (letter) => /\p{L}/u.test(letter) && !found.has(plain(letter));

  function show() {
    byId('vidas').textContent = [...word].map((letter) => (isHidden(letter) ? '_' : letter)).join(' ');
    const isFound = ![...word].some(isHidden);
    if (!isFound && left > 0) return;
    // The score is the share of tries left: 4 of 6 gives 67, and a lost game gives 0.
    const score = Math.round((100 * left) / tries);
    byId('pergunta').textContent =
      `${isFound ? (labels.end ?? 'Muito bem') : (labels.lost ?? 'Era')}: ${word}`;
    byId('escolhas').replaceChildren();
    conversa.diga('setQuestionAnswers', { [param.choice1Id]: { questionId: param.questionId } });
    conversa.diga('saveAnswer', { score });
    setTimeout(() => conversa.diga('setAnswer', { score }), 1500);
  }

  function tellHints() {
    // Each lost try uncovers one more hint: with 6 tries and 4 left, the first two are shown.
    byId('pergunta').textContent = [param.sEnum, ...hints.slice(0, tries - left)].join(' ');
  }

  function tryLetter(letter, button) {
    button.disabled = true;
    found.add(letter);
    // Only a letter that the word lacks costs a try.
    if (!plain(word).includes(letter)) left -= 1;
    tellHints();
    show();
  }
  tellHints();
  byId('escolhas').append(
    ...[...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'].map((letter) =>
      conversa.botao(letter, (button) => tryLetter(letter, button)),
    ),
  );
  show();
})();
