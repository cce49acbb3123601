/*
 * Shows messages, progress bars, badges, waiting states and empty results. The progress bars share
 * one number, which the button under them raises, so they can be compared while they move. The
 * remaining examples are fixed and don't depend on that state.
 */
import { useState } from 'react';
import { Button } from '~/shell/ui/buttons/Button';
import { Badge } from '~/shell/ui/display/Badge';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { ResourceNotFound } from '~/shell/ui/display/ResourceNotFound';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Case } from '../Case';

export const title = 'Messages and progress';

/**
 * `as const` makes each entry a literal type, as the `type` prop needs one of the known names and
 * not just a string.
 */
const TYPES = ['info', 'success', 'warning', 'danger', 'gray'] as const;

export default function MessagesSection() {
  // Starts at 40, which agrees with the fixed label '4 de 10' until the button is clicked.
  const [percent, setPercent] = useState(40);
  // The remainder by 101 keeps the number between 0 and 100, with 100 included: 40, 70, 100, then
  // 130 % 101 = 29. By 100 the full bar would never appear, as 100 would turn into 0. The second
  // bar adds '.7' to the text, so 40 becomes '40.7%' and shows how a fraction is displayed.
  // Messages can be dismissed except the one of type 'danger', which gives an example without that
  // option.
  return (
    <>
      <Case title="Messages">
        {TYPES.map((type) => (
          <MessageAlert key={type} type={type} allowDismiss={type !== 'danger'}>
            Este módulo fecha na sexta-feira, às 18h.
          </MessageAlert>
        ))}
      </Case>
      <Case title="A long message that acts" isNarrow>
        <MessageAlert allowDismiss clickHandler={() => {}}>
          Há uma nova versão do aplicativo com correções importantes. Toque aqui para atualizar agora.
        </MessageAlert>
      </Case>
      <Case title="Progress">
        <ProgressBar percent={`${percent}%`} />
        <ProgressBar percent={`${percent}.7%`} showPercent />
        <ProgressBar percent={`${percent}%`} label="4 de 10" />
        {['red', 'yellow', 'green'].map((color) => (
          <ProgressBar key={color} percent={`${percent}%`} enableProgressBarColor progressBarColor={color} />
        ))}
        <Button size="small" look="outlined" clickHandler={() => setPercent((percent + 30) % 101)}>
          +30
        </Button>
      </Case>
      <Case title="Badges">
        <Badge>Novo</Badge>
        <Badge success>Aprovado</Badge>
        <Badge warning>Aguardando</Badge>
        <Badge danger>Reprovado</Badge>
        <Badge cancel>Cancelado</Badge>
        <Badge purple>Em revisão</Badge>
        <Badge dark>Interno</Badge>
      </Case>
      <Case title="Waiting">
        <Spinner showWaitingMessages />
        <div className="skeleton" style={{ height: 96 }} />
      </Case>
      <Case title="Nothing found">
        <ResourceNotFound
          icon="search"
          title="Conteúdo não encontrado"
          description="Ele pode ter sido movido ou excluído. Volte à lista e tente outra vez."
        />
        <FriendlyWarningMessage
          title="Ainda não há registros de Habilidade por aqui"
          description="O que você adicionar aparece nesta lista."
          actionButton={{ label: 'Adicionar Habilidade', onClick: () => {} }}
        />
      </Case>
    </>
  );
}
