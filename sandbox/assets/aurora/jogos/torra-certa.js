/* A question at a time; a wrong choice costs a bean. */
(async () => {
  // `diga` doesn't use `this`, so it can be called on its own.
  const { diga, pergunte } = window.conversa;
  const byId = (id) => document.getElementById(id);
  // `pergunte` calls `this.diga`, so it needs its object back.
  const ask = (...words) => pergunte.apply(window.conversa, words);

  const { isDone, suspendData } = await ask('verifyActivityStatus', 'retrieveActivityStatus');
  const text = await ask('requestParameters', 'retrieveParameters');
  const { name = '' } = await ask('requestUserRelated', 'retrieveUserRelated');
  // The parameters arrive form-encoded: plus signs stand for spaces and must be replaced before
  // the percent codes are decoded.
  const { questions } = JSON.parse(decodeURIComponent(text.replaceAll('+', ' ')));
  // Stored progress overrides the defaults, unless the activity is already done; then the player
  // begins again with three lives.
  const state = { place: 0, lives: 3, answers: {}, ...(isDone ? {} : suspendData) };

  function finish() {
    // Each lost life costs a third: 3, 2, 1 and 0 lives give 100, 67, 33 and 0.
    const score = Math.round((100 * state.lives) / 3);
    byId('pergunta').textContent = `Muito bem, ${name.split(' ')[0]}! ${score} pontos.`;
    byId('escolhas').replaceChildren();
    diga('setQuestionAnswers', state.answers);
    diga('saveAnswer', { score });
    setTimeout(() => diga('setAnswer', { score }), 1500);
  }

  function choose(question, number) {
    const id = question[`choice${number}Id`];
    state.answers[id] = { questionId: question.questionId };
    // A right choice moves on to the next question; a wrong one leaves `place` as it is, so the
    // same question appears again.
    if (question[`correct${number}`]) state.place += 1;
    else state.lives = Math.max(0, state.lives - 1);
    // Sends the whole state after each choice, which is what `suspendData` brings back on the next
    // start.
    diga('setSuspendData', state);
    show();
  }

  function show() {
    byId('vidas').textContent = '🫘'.repeat(state.lives) || '·';
    const question = questions[state.place];
    // Covers both ends of the game: no question left, or no life left.
    if (!question || state.lives === 0) return finish();
    byId('pergunta').textContent = question.question;
    // Offers only the choices that have a text, so a question may have fewer than three. The
    // number stays with the button, because it also selects the choice's id and its `correct`
    // flag.
    byId('escolhas').replaceChildren(
      ...[1, 2, 3]
        .filter((number) => question[`choice${number}`])
        .map((number) => {
          const button = document.createElement('button');
          button.type = 'button';
          button.textContent = question[`choice${number}`];
          button.addEventListener('click', () => choose(question, number));
          return button;
        }),
    );
  }
  show();
})();
