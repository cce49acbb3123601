/*
 * Opens dialogs of different kinds from a row of buttons and shows texts that can be edited in
 * place. `DIALOGS` maps a name to a function that builds the dialog; the names also serve as the
 * button texts. A click stores the name in `open`, the next render looks the function up and calls
 * it with two callbacks, and `close` clears the name again. As there is a single name, one dialog
 * from the table is open at a time.
 */
import { type ReactNode, useState } from 'react';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { setLabelEditMode } from '~/core/store/ui';
import { Button } from '~/shell/ui/buttons/Button';
import { Alert } from '~/shell/ui/dialogs/Alert';
import { Dropdown } from '~/shell/ui/dialogs/Dropdown';
import { Help } from '~/shell/ui/dialogs/Help';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Label } from '~/shell/ui/display/Label';
import { AnimatedMultiSelect } from '~/shell/ui/inputs/AnimatedMultiSelect';
import { Autocomplete } from '~/shell/ui/inputs/Autocomplete';
import { InputColor } from '~/shell/ui/inputs/InputColor';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Table } from '~/shell/ui/table/Table';
import { Case } from '../Case';

export const title = 'Dialogs and editable texts';

/**
 * Twenty-four numbered paragraphs, as content for the dialogs that need a long body. The index
 * starts at 0, so the first line reads 1 and the last 24.
 */
const LONG = Array.from({ length: 24 }, (_, index) => (
  // biome-ignore lint/suspicious/noArrayIndexKey: the lines never change
  <p key={index}>{index + 1}. Cada módulo concluído soma pontos, moedas e estrelas ao seu perfil.</p>
));

/**
 * The value is the position in the list: 'Comercial' is 0 and 'Tecnologia' is 3. Reordering the
 * names changes their values.
 */
const GROUPS = ['Comercial', 'Atendimento', 'Logística', 'Tecnologia'].map((label, value) => ({
  label,
  value,
}));
/**
 * Ids start at 1 here, so 'Ana Nogueira' has 1 and no person has the falsy id 0.
 */
const PEOPLE = ['Ana Nogueira', 'Beatriz Araújo', 'Caio Santos'].map((label, id) => ({ id: id + 1, label }));

/**
 * Builds a dialog from the callbacks of the section. The dialog doesn't know where the open state
 * lives, and a builder that doesn't save can leave out the second parameter.
 */
type Dialog = (close: () => void, save: () => void) => ReactNode;

/**
 * A new entry gets its button without further changes, because the section lists the keys of this
 * object.
 */
const DIALOGS: Record<string, Dialog> = {
  Inform: (close) => <Alert onDismiss={close}>Sua sessão expirou. Entre de novo para continuar.</Alert>,
  // Confirming and dismissing both just close; nothing is deleted.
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
  // The one dialog that uses `save`. Confirming shows a notification and leaves the dialog open,
  // so the two can be seen together; `close` is reached through `onClickOutside`.
  Pickers: (close, save) => (
    <Modal title="Nova campanha" onClickOutside={close} onConfirm={save}>
      <div className="Catalogue__fields">
        <AnimatedMultiSelect title="Grupos" options={GROUPS} changeHandler={() => {}} />
        <Autocomplete placeholder="Responsável" suggestions={PEOPLE} />
        <InputText label="Início" type="date" />
        <InputColor label="Cor" initialValue="18cbfa" />
        <Table data={PEOPLE} columns={{ label: { label: 'Nome' } }} allowSort allowFilter />
      </div>
    </Modal>
  ),
  // The steps and the breadcrumb have no other page to go to, so each of their callbacks closes
  // the dialog. The step back is disabled, as on a first step.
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
  // Has a `label` in place of the `title` that the other modals here have, and no confirm
  // callback.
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
  // The name of the open dialog, or undefined when there is none.
  const [open, setOpen] = useState<string>();
  // A closed dialog is removed from the tree rather than hidden, so opening it again mounts it
  // afresh. The optional call is needed because `open` is any string to the type checker, not a
  // key known to exist.
  return (
    <>
      <Case title="Dialogs">
        {Object.keys(DIALOGS).map((name) => (
          <Button key={name} look="outlined" clickHandler={() => setOpen(name)}>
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
      {/* Dialogs must cover the whole page even inside an element with these styles, which customers' style
          sheets may set. */}
      <div style={{ overflow: 'hidden', height: 1, transform: 'scale(0.5)', filter: 'saturate(1)' }}>
        {open &&
          DIALOGS[open]?.(
            () => setOpen(undefined),
            () => dispatch(addNotificationSuccess('Campanha salva')),
          )}
      </div>
    </>
  );
}
