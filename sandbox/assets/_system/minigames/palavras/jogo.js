/* Game: pick the right words among wrong ones. */
(async () => {
  const { conversa } = window;
  const byId = (id) => document.getElementById(id);
  await conversa.pergunte('verifyActivityStatus', 'retrieveActivityStatus');
  const { questions = [], correctWords = [], incorrectWords = [], labels = {} } = await conversa.parametros();
  const answers = {};
  let right = 0;
  let wrong = 0;

  function pick(word, button) {
    button.disabled = true;
    // Keyed by the word's id; all words belong to the first question.
    answers[word.id] = { questionId: questions[0]?.questionId };
    // Compares objects, not texts. This works because the buttons are made from the same objects
    // that the two lists hold.
    if (correctWords.includes(word)) right += 1;
    else wrong += 1;
    byId('vidas').textContent = '✓'.repeat(right) + '✗'.repeat(wrong);
    // The game goes on until every right word is picked, however many wrong ones were.
    if (right < correctWords.length) return;
    // Each wrong pick lowers the score: 4 right and 1 wrong give 80.
    const score = Math.round((100 * right) / (right + wrong));
    byId('pergunta').textContent = `${labels.end ?? 'Muito bem'}! ${score}`;
    byId('escolhas').replaceChildren();
    conversa.diga('setQuestionAnswers', answers);
    conversa.diga('saveAnswer', { score });
    setTimeout(() => conversa.diga('setAnswer', { score }), 1500);
  }

  byId('pergunta').textContent = questions[0]?.question ?? labels.start ?? '';
  // Sorting by text mixes the two lists, so that the position of a word doesn't tell whether it is
  // right.
  const words = [...correctWords, ...incorrectWords].toSorted((one, other) =>
    one.value.localeCompare(other.value),
  );
  byId('escolhas').append(...words.map((word) => conversa.botao(word.value, (button) => pick(word, button))));
})();
