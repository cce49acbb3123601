import { type ReactNode, useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { setLabelEditMode } from '~/core/store/ui';
import { Alert } from '~/shell/ui/Alert';
import { Button } from '~/shell/ui/Button';
import { Dropdown } from '~/shell/ui/Dropdown';
import { Help } from '~/shell/ui/Help';
import { InputText } from '~/shell/ui/InputText';
import { Label } from '~/shell/ui/Label';
import { Modal } from '~/shell/ui/Modal';
import { Case } from '../Case';

export const title = 'Dialogs and editable texts';

const LONG = Array.from({ length: 24 }, (_, index) => (
  // biome-ignore lint/suspicious/noArrayIndexKey: the lines never change
  <p key={index}>{index + 1}. Cada módulo concluído soma pontos, moedas e estrelas ao seu perfil.</p>
));

type Dialog = (close: () => void) => ReactNode;

const DIALOGS: Record<string, Dialog> = {
  Inform: (close) => <Alert onDismiss={close}>Sua sessão expirou. Entre de novo para continuar.</Alert>,
  Ask: (close) => (
    <Alert onDismiss={close} onConfirm={close}>
      Deseja realmente excluir a trilha “Atendimento que encanta”?
    </Alert>
  ),
  Form: (close) => (
    <Modal title="Nova trilha" onClickOutside={close} onConfirm={close}>
      <InputText id="name" label="Nome" help="Aparece para todas as pessoas" />
      <Dropdown button="Opções" menuItems={[{ label: 'Duplicar' }, { label: 'Arquivar' }]} />
    </Modal>
  ),
  Steps: (close) => (
    <Modal
      title="Um título comprido que precisa de mais de uma linha em telas estreitas"
      breadcrumb={[
        { label: 'Trilhas', onClick: close },
        { label: 'Boas-vindas', onClick: close },
      ]}
      medium
      fixedHeight
      onClickOutside={close}
      toPrev={close}
      toNext={close}
      isDisableButtonPrev
    >
      {LONG}
    </Modal>
  ),
  Small: (close) => (
    <Modal closeIcon small label="Conquista" onClickOutside={close}>
      <p>Você ganhou 50 moedas!</p>
    </Modal>
  ),
  Fullscreen: (close) => (
    <Modal title="Ambiente" fullscreen onClickOutside={close} onConfirm={close}>
      {LONG}
    </Modal>
  ),
};

export default function DialogsSection() {
  const dispatch = useAppDispatch();
  const [open, setOpen] = useState<string>();
  return (
    <>
      <Case title="Dialogs">
        {Object.keys(DIALOGS).map((name) => (
          <Button key={name} type="2" clickHandler={() => setOpen(name)}>
            {name}
          </Button>
        ))}
      </Case>
      <Case title="Texts that administrators edit in place">
        <Button clickHandler={() => dispatch(setLabelEditMode(true))}>Edit</Button>
        <span>
          <Label id="vyx.ui.achievements" />
        </span>
        <Help title="Moedas">Troque suas moedas por prêmios na loja.</Help>
      </Case>
      {open && DIALOGS[open]?.(() => setOpen(undefined))}
    </>
  );
}
