/*
 * Shows the input controls: empty, filled, with an error, disabled and in a narrow stage. A
 * control that should react to typing or clicking is wrapped in `Held`, which keeps its value and
 * passes it down with a setter. Examples outside `Held` get constant props, as they are there to
 * show one state. The constants at the top are shared between the cases, so the same error, long
 * text and picture appear with different controls.
 */
import { type ReactNode, useState } from 'react';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { FileUploader } from '~/shell/ui/inputs/FileUploader';
import { InputDate } from '~/shell/ui/inputs/InputDate';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { InputText } from '~/shell/ui/inputs/InputText';
import { MentionsField } from '~/shell/ui/inputs/MentionsField';
import { RadioGroup } from '~/shell/ui/inputs/RadioGroup';
import { Select } from '~/shell/ui/inputs/Select';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import { MediaLibraryFile } from '~/shell/ui/media/MediaLibraryFile';
import { Case } from '../Case';

export const title = 'Inputs';

/**
 * The state of a field that was visited and left empty. Both parts are given together, as a form
 * would report them: that the field was touched and what is wrong with it.
 */
const MISSING = { touched: true, error: 'Preencha este campo para continuar.' };
/**
 * Long enough to wrap in a narrow stage. It serves as label, help, option and error text, so a
 * shorter text here would weaken several cases at once.
 */
const LONG = 'Nome completo da pessoa responsável pela aprovação das solicitações de todas as filiais';
/**
 * The entry with value 0 is the prompt. It comes first so that `slice(1)` can drop it where
 * `InitialLabel` gives the prompt instead. The last entry has a long label, to show how a select
 * box copes with a text wider than itself.
 */
const LANGUAGES = [
  { value: 0, label: 'Selecione...' },
  { value: 1, label: 'Português' },
  { value: 2, label: 'Español' },
  { value: 3, label: `English, ${LONG.toLowerCase()}` },
];
/**
 * The order matters: `slice(0, 2)` takes the two short options for the inline groups and leaves
 * the long one to the vertical group. Only the second option has a help text.
 */
const AUDIENCES = [
  { value: 'all', label: 'Todas as pessoas' },
  { value: 'group', label: 'Um grupo', help: 'Quem está no grupo e nos grupos abaixo dele' },
  { value: 'list', label: LONG },
];

/**
 * The id is the position in the list, from 0 to 2. The last person has the long text as a name.
 */
const PEOPLE = ['Ana Souza', 'Sílvia Campos', LONG].map((display, id) => ({ id, display }));

/**
 * The leading slash resolves the path against the root of the site, so the catalogue's own path
 * and hash don't end up in it. The result is an absolute address, which is handed to select,
 * uploader and stored files alike.
 */
const PICTURE = new URL('/files/aurora/competicoes/do-grao-a-xicara.svg', location.href).href;
/**
 * Makes a stored file clickable without any effect.
 */
const act = () => {};

/** Holds the value of a control, as a form would. */
function Held<Value>({
  start,
  children,
}: {
  /**
   * Read on the first render only; a later change of this prop doesn't reset the value.
   */
  start: Value;
  /**
   * A function instead of elements, because the control needs the current value each time it
   * renders. `Value` is the same type in both parameters, so a control that starts with a string
   * must be given strings afterwards.
   */
  children: (value: Value, set: (value: Value) => void) => ReactNode;
}) {
  // Each `Held` has a state of its own, so typing in one control renders that control again and
  // not the whole section.
  const [value, setValue] = useState(start);
  return children(value, setValue);
}

/**
 * The setter is wired to what each control reports. Text, number, select and radio pass an event,
 * so `target.value` is taken from it, while date and mentions hand over the value itself and get
 * `set` directly. The checkbox ignores its argument and flips the held boolean. The number starts
 * as the string '70' rather than 70, because `target.value` is a string too.
 */
export default function InputsSection() {
  // The title field starts with 21 characters of the 30 allowed, which leaves room for 9 more. The
  // three radio groups share the label 'Público'; the second and third carry ids of their own,
  // `inline` and `blocked`. Adding '.pdf' to the picture gives a name that ends in '.svg.pdf', so
  // the last file of the first group has the extension of a document and not of an image.
  return (
    <>
      <Case title="Text">
        <Held start="">
          {(value, set) => (
            <InputText
              label="Nome"
              help="Como aparece no certificado"
              required
              placeholder="Ana Souza"
              value={value}
              onChange={({ target }) => set(target.value)}
            />
          )}
        </Held>
        <InputText label="Nome" required meta={MISSING} />
        <Held start="Trilha de boas-vindas">
          {(value, set) => (
            <InputText
              label="Título"
              maxLength={30}
              value={value}
              onChange={({ target }) => set(target.value)}
            />
          )}
        </Held>
        <InputText label="Busca" rightIcon="search" size="medium" />
        <Held start="2024-03-05">
          {(value, set) => <InputDate label="Início" size="small" value={value} onChange={set} />}
        </Held>
        <InputText label="E-mail" isValidate value="ana@aurora.example" />
        <InputText label="E-mail" isValidate={false} value="ana@" />
        <InputText label="Código" disabled value="AUR-2024" />
      </Case>
      <Case title="Text with mentions">
        <Held start="@[Ana Souza](1) viu isto?">
          {(value, set) => (
            <MentionsField label="Comentário" people={PEOPLE} maxLength={200} value={value} onChange={set} />
          )}
        </Held>
      </Case>
      <Case title="Number">
        <Held start="70">
          {(value, set) => (
            <InputNumber
              label="Nota mínima"
              percent
              size="small"
              value={value}
              onChange={({ target }) => set(target.value)}
            />
          )}
        </Held>
        <InputNumber label="Prazo" days value={15} size="medium" />
        <InputNumber label="Preço" prefix="R$" noArrows required meta={MISSING} />
        <InputNumber label="Tentativas" orientation="left" value={3} disabled />
      </Case>
      <Case title="Select">
        <Held start="">
          {(value, set) => (
            <Select
              label="Idioma"
              options={LANGUAGES}
              value={value}
              onChange={({ target }) => set(target.value)}
            />
          )}
        </Held>
        <Select
          label="Idioma"
          InitialLabel="Escolha um idioma"
          options={LANGUAGES.slice(1)}
          required
          meta={MISSING}
        />
        <Select label="Idioma" options={LANGUAGES} value={3} size="medium" />
        <Select label="Idioma" options={LANGUAGES} value={2} orientation="left" disabled />
        <Select
          label="Capa"
          options={[{ value: 1, label: 'Do grão à xícara' }]}
          value={1}
          previewImage={PICTURE}
          previewWidth={160}
          previewHeight={90}
        />
      </Case>
      <Case title="File, sent at once">
        <FileUploader label="Foto" help="Aparece no mural" extensions={['jpg', 'png']} />
        <FileUploader label="Capa" value={PICTURE} />
        <FileUploader label="Contrato" value="contrato-de-aprendizagem.pdf" inline />
        <FileUploader label="Contrato" disabled meta={MISSING} inline />
      </Case>
      <Case title="Checkbox">
        <Held<boolean> start>
          {(isOn, set) => (
            <Checkbox label="Receber avisos" help="Por e-mail" checked={isOn} onChange={() => set(!isOn)} />
          )}
        </Held>
        <Checkbox label="Li e aceito os termos" required meta={MISSING} />
        <Checkbox label={`${LONG} ${LONG}`} checked={false} />
        <Checkbox label="Bloqueado" checked disabled />
      </Case>
      <Case title="Radio group">
        <Held start="group">
          {(value, set) => (
            <RadioGroup
              label="Público"
              options={AUDIENCES}
              value={value}
              onChange={({ target }) => set(target.value)}
            />
          )}
        </Held>
        <RadioGroup
          id="inline"
          label="Público"
          inline
          options={AUDIENCES.slice(0, 2)}
          required
          meta={MISSING}
        />
        <RadioGroup
          id="blocked"
          label="Público"
          inline
          disabled
          options={AUDIENCES.slice(0, 2)}
          value="all"
        />
      </Case>
      <Case title="Switch">
        <ToggleSwitch label="Ranking individual" help="Mostra a posição de cada pessoa" />
        <ToggleSwitch label="Ranking individual" orientation="left" size="xs" />
        <ToggleSwitch label={LONG} orientation="left" size="sm" checked />
        <ToggleSwitch label={LONG} meta={MISSING} />
        <ToggleSwitch label="Bloqueado" checked disabled />
      </Case>
      <Case title="Stored files">
        <div>
          <MediaLibraryFile filename={PICTURE} label="futebol" onClick={act} />
          <MediaLibraryFile filename={PICTURE} label="Do grão à xícara.svg" selected onClick={act} />
          <MediaLibraryFile filename={PICTURE} roundedPreview label={LONG} help="SVG" onFileDownload />
          <MediaLibraryFile filename={`${PICTURE}.pdf`} label="Manual.pdf" onFileDownload />
        </div>
        <MediaLibraryFile filename={PICTURE} horizontal label="Do grão à xícara.svg" width={64} height={36} />
      </Case>
      <Case title="On a small phone" isNarrow>
        <InputText label={LONG} required help={LONG} meta={{ touched: true, error: `${LONG}.` }} />
        <InputNumber label={LONG} orientation="left" percent value={100} />
        <Select label={LONG} options={LANGUAGES} value={3} />
        <Checkbox label={LONG} help={LONG} />
        <ToggleSwitch label={LONG} orientation="left" size="xs" help={LONG} />
      </Case>
    </>
  );
}
