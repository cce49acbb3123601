/*
 * Renders one large form with the form engine and shows what it submits. `personElements`
 * describes the fields of one person, and `ELEMENTS` joins the descriptions for six people into a
 * single list. The section also plays the part of the editor host: a form registers itself through
 * `openForm`, and the save button outside the form submits the one registered last. The submitted
 * values come back through `onSubmit` and are printed as JSON under the button.
 */
import { maskitoTimeOptionsGenerator } from '@maskito/kit';
import { useState } from 'react';
import type { FormElement } from '~/admin/kit/form/elements';
import { FormEngine } from '~/admin/kit/form/FormEngine';
import { EditorHostContext, type OpenForm } from '~/admin/kit/host/editorHost';
import { Button } from '~/shell/ui/buttons/Button';
import { Case } from '../Case';

export const title = 'Form';

/**
 * The values of one person, with a property for each element that `personElements` returns. The
 * names there are built from these keys, so rename a key in both places.
 */
interface Person {
  name: string;
  about: string;
  notes: string;
  password: string;
  email: string;
  page: string;
  age: number;
  isActive: boolean;
  hasLimit: boolean;
  limit: number;
  color: string;
  start: string;
  day: string;
  hour: string;
  language: number;
  audience: string;
  city: string;
  role: number;
  links: { title: string; address: string }[];
}

/**
 * The array level is what makes names such as `people.0.name` valid paths into the form's data.
 */
interface People {
  people: Person[];
}

const LANGUAGES = [
  { value: 1, label: 'Português' },
  { value: 2, label: 'English' },
  { value: 3, label: 'Español' },
];
/**
 * Created once for the module, so the six time fields share the same mask options.
 */
const TIME = maskitoTimeOptionsGenerator({ mode: 'HH:MM' });
const never = () => {};

/** A field of every type. `place` is the index of the person in the form's data. */
function personElements(place: number): FormElement<People>[] {
  // With place 2 the prefix is `people.2`, and the name field becomes `people.2.name`. `as const`
  // keeps it a template literal type, so the paths can be checked against `People`.
  const at = `people.${place}` as const;
  // Nineteen elements for a person, hence 114 for six. The limit refers to `hasLimit` under the
  // same prefix, so `people.2.limit` depends on the checkbox of person 2 and not on that of
  // another person. Inside `fieldArray` the names are relative to a row: 'title', without the
  // prefix.
  return [
    { type: 'InputText', name: `${at}.name`, label: 'Nome', required: true, gridSize: 50 },
    { type: 'InputPassword', name: `${at}.password`, label: 'Senha', toggleVisibility: true, gridSize: 50 },
    { type: 'InputEmail', name: `${at}.email`, label: 'E-mail', gridSize: 50 },
    { type: 'InputAddress', name: `${at}.page`, label: 'Página', placeholder: 'https://', gridSize: 50 },
    { type: 'InputNumber', name: `${at}.age`, label: 'Idade', min: 16, max: 99, gridSize: 25 },
    {
      type: 'InputMask',
      name: `${at}.hour`,
      label: 'Horário',
      mask: TIME,
      placeholder: '08:30',
      gridSize: 25,
    },
    { type: 'InputColor', name: `${at}.color`, label: 'Cor', gridSize: 50 },
    { type: 'Select', name: `${at}.language`, label: 'Idioma', options: LANGUAGES, gridSize: 50 },
    {
      type: 'SelectDynamic',
      name: `${at}.role`,
      label: 'Função',
      options: LANGUAGES,
      onAdd: never,
      onEdit: never,
      onDelete: never,
      gridSize: 50,
    },
    { type: 'InputDateTime', name: `${at}.start`, label: 'Início', showTimeSelect: true, gridSize: 50 },
    { type: 'InputDateTime', name: `${at}.day`, label: 'Dia', gridSize: 50 },
    { type: 'RadioGroup', name: `${at}.audience`, label: 'Público', inline: true, options: LANGUAGES },
    {
      type: 'Autocomplete',
      name: `${at}.city`,
      placeholder: 'Cidade',
      suggestions: [{ id: 1, label: 'Belo Horizonte' }],
    },
    {
      type: 'ToggleSwitch',
      name: `${at}.isActive`,
      label: 'Participa do ranking',
      size: 'xs',
      orientation: 'left',
    },
    { type: 'Checkbox', name: `${at}.hasLimit`, label: 'Tem limite de tempo', gridSize: 50 },
    {
      type: 'InputNumber',
      name: `${at}.limit`,
      label: 'Limite em minutos',
      gridSize: 50,
      required: true,
      prerequisites: [{ field: `${at}.hasLimit`, value: true }],
    },
    { type: 'TextArea', name: `${at}.notes`, label: 'Observações', rows: 3 },
    { type: 'RichText', name: `${at}.about`, label: 'Apresentação' },
    {
      name: `${at}.links`,
      label: 'Links',
      fieldArray: [
        { type: 'InputText', name: 'title', label: 'Título', gridSize: 50, required: true },
        { type: 'InputText', name: 'address', label: 'Endereço', gridSize: 50 },
      ],
    },
  ];
}

/** More than a hundred fields, to check that typing stays fast. */
const ELEMENTS = [0, 1, 2, 3, 4, 5].flatMap(personElements);

export default function FormSection() {
  // The state initializer builds the host once, so the context value and the `forms` array stay
  // the same objects across renders. A host built in the render itself would lose the registered
  // forms at the next one.
  const [host] = useState(() => {
    const forms: OpenForm[] = [];
    return {
      forms,
      // Registers a form and returns the function that takes it out again. The array is changed in
      // place and causes no render; that is enough, because it is read at the moment of a click.
      openForm(form: OpenForm) {
        forms.push(form);
        return () => void forms.splice(forms.indexOf(form), 1);
      },
      // This and `blockConfirm` must return a function as well, since the caller expects something
      // to call at the end; here it does nothing.
      openWork: () => () => {},
      blockConfirm: () => () => {},
      goBack: never,
      openInstead: never,
      close: never,
    };
  });
  // Undefined until the first submit, which keeps the output hidden.
  const [saved, setSaved] = useState<People>();
  // `at(-1)` picks the form registered last, and with no form registered the click does nothing.
  // `JSON.stringify` leaves out properties that are undefined, so such fields are absent from the
  // output.
  return (
    <Case title="Every kind of field, a hundred long">
      <EditorHostContext value={host}>
        <FormEngine<People>
          form="catalogueForm"
          elements={ELEMENTS}
          initialValues={{}}
          onSubmit={async (values) => setSaved(values)}
        />
      </EditorHostContext>
      <Button clickHandler={() => host.forms.at(-1)?.submit()}>Salvar</Button>
      {saved && <pre>{JSON.stringify(saved, undefined, 1)}</pre>}
    </Case>
  );
}
