/* Game: catch the bean five times. */
(async () => {
  const { conversa } = window;
  // Only announces the game; unlike the requests below, it doesn't wait for an answer.
  conversa.diga('verifyActivityStatus');
  const { name = '' } = await conversa.pergunte('requestUserData', 'retrieveUserData');
  const { title } = await conversa.pergunte('requestActivityData', 'retrieveActivity');
  const text = document.getElementById('texto');
  const bean = document.getElementById('grao');
  let caught = 0;

  function move() {
    // Between 10% and 80% across, and 15% and 75% down.
    bean.style.left = `${10 + Math.random() * 70}%`;
    bean.style.top = `${15 + Math.random() * 60}%`;
    text.textContent = `${title}: ${name.split(' ')[0]}, pegue o grão! ${caught} de 5`;
  }

  bean.addEventListener('click', () => {
    caught += 1;
    move();
    // The fifth catch still updates the text, then ends the game with the full score.
    if (caught < 5) return;
    bean.remove();
    conversa.diga('setAnswer', { score: 100 });
  });
  move();
})();
