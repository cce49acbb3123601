/*
 * Shows the rich text editor twice: with a marked-up message whose edits are kept in state, and
 * empty with an error as a required field.
 */
import { useState } from 'react';
import { RichText } from '~/shell/ui/richtext/RichText';
import { Case } from '../Case';

/**
 * Mixes a placeholder, a heading, a list, a link and a centred paragraph, so that one value
 * exercises several kinds of markup.
 */
const TEXT =
  '<h2>Bem-vinda, {{UserName}}!</h2><p>Sua trilha <b>Atendimento que encanta</b> já está aberta. Nela você vai:</p><ul><li>ouvir o cliente antes de responder;</li><li>resolver na primeira conversa;</li><li>contar com a <a href="https://aurora.example">central de ajuda</a>.</li></ul><p style="text-align: center"><i>Bons estudos!</i></p>';

export const title = 'Rich text';

export default function RichTextSection() {
  // Updated when the editor loses focus, not while somebody types.
  const [text, setText] = useState(TEXT);
  return (
    <>
      <Case title="A text with markup">
        <RichText label="Mensagem" help="O texto que cada pessoa recebe" value={text} onBlur={setText} />
      </Case>
      <Case title="Required and empty">
        <RichText label="Termo de aceite" meta={{ touched: true, error: 'Campo obrigatório' }} />
      </Case>
    </>
  );
}
