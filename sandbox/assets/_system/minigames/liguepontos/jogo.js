/* Game: answer questions. Each wrong choice costs a life, drawn as a coffee bean. */
(async () => {
  const { conversa } = window;
  const byId = (id) => document.getElementById(id);

  // `suspendData` is the state that `choose` sent in an earlier session.
  const { isDone, suspendData } = await conversa.pergunte('verifyActivityStatus', 'retrieveActivityStatus');
  const { questions = [], labels = {}, lives: most = 3 } = await conversa.parametros();
  const { name = '' } = await conversa.pergunte('requestUserRelated', 'retrieveUserRelated');
  // The stored state comes last in the object, so it overrides the defaults and the player
  // continues where they stopped. A finished activity starts afresh.
  const state = { place: 0, lives: most, answers: {}, ...(isDone ? {} : suspendData) };

  // An explicit `correct2` decides, even if it is false. Only without it does the letter count:
  // choice 2 is right if `correctChoice` is B.
  const isRight = (question, number) =>
    question[`correct${number}`] ?? question.correctChoice === 'ABC'[number - 1];

  function finish() {
    // With 2 of 3 lives left the score is 67.
    const score = Math.round((100 * state.lives) / most);
    const praise = labels.end ?? 'Muito bem';
    byId('pergunta').textContent = `${praise}, ${name.split(' ')[0]}! ${score} ${labels.points ?? 'pontos'}.`;
    byId('escolhas').replaceChildren();
    conversa.diga('setQuestionAnswers', state.answers);
    conversa.diga('saveAnswer', { score });
    setTimeout(() => conversa.diga('setAnswer', { score }), 1500);
  }

  function choose(question, number) {
    const id = question[`choice${number}Id`];
    // Wrong choices are recorded too. The question stays the same until the right choice is made,
    // so it can have several entries.
    state.answers[id] = { questionId: question.questionId };
    if (isRight(question, number)) state.place += 1;
    else state.lives = Math.max(0, state.lives - 1);
    // Stored after every choice, so that a reload gives no lives back.
    conversa.diga('setSuspendData', state);
    show();
  }

  function show() {
    byId('vidas').textContent = '🫘'.repeat(state.lives) || '·';
    const question = questions[state.place];
    // Ends the game after the last question or the last life, also when a restored state is
    // already there.
    if (!question || state.lives === 0) return finish();
    byId('pergunta').textContent = question.question;
    byId('escolhas').replaceChildren(
      ...[1, 2, 3]
        .filter((number) => question[`choice${number}`])
        .map((number) => conversa.botao(question[`choice${number}`], () => choose(question, number))),
    );
  }
  show();
})();
