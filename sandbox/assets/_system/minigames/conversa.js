/* Messages between a game and the platform's page around it. */
window.conversa = {
  diga(message, param = {}) {
    // Messages travel as JSON text, so the receiver must parse them.
    window.parent.postMessage(JSON.stringify({ message, param }), '*');
  },
  pergunte(message, answer, param) {
    return new Promise((resolve) => {
      window.addEventListener('message', function hear({ data, source }) {
        // Other windows can post messages too; only the surrounding page's count.
        if (source !== window.parent) return;
        const heard = JSON.parse(data);
        if (heard.message !== answer) return;
        window.removeEventListener('message', hear);
        resolve(heard.param);
      });
      // Sent after the listener is in place, so that a quick answer isn't missed.
      this.diga(message, param);
    });
  },
  /** Content that an administrator has written for the game. */
  async parametros() {
    const text = await this.pergunte('requestParameters', 'retrieveParameters');
    // `decodeURIComponent` leaves plus signs alone, so they become spaces first: `a+b%2Bc` gives
    // `a b+c`.
    return JSON.parse(decodeURIComponent(text.replaceAll('+', ' ')) || '{}');
  },
  botao(text, press) {
    const button = document.createElement('button');
    button.type = 'button';
    button.textContent = text;
    button.addEventListener('click', () => press(button));
    return button;
  },
};
