import { useState } from 'react';
import { RichText } from '~/shell/ui/richtext/RichText';

const TEXT =
  '<h2>Bem-vinda, {{UserName}}!</h2><p>Sua trilha <b>Atendimento que encanta</b> já está aberta. Nela você vai:</p><ul><li>ouvir o cliente antes de responder;</li><li>resolver na primeira conversa;</li><li>contar com a <a href="https://aurora.example">central de ajuda</a>.</li></ul><p style="text-align: center"><i>Bons estudos!</i></p>';

export function RichTextSection() {
  const [text, setText] = useState(TEXT);
  return (
    <>
      <section>
        <h3>A text with markup</h3>
        <RichText label="Mensagem" help="O texto que cada pessoa recebe" value={text} onBlur={setText} />
      </section>
      <section>
        <h3>Required and empty</h3>
        <RichText label="Termo de aceite" meta={{ touched: true, error: 'Campo obrigatório' }} />
      </section>
    </>
  );
}
