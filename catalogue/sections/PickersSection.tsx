/*
 * Renders examples of multi-selects, an editable option list, color inputs, button-opened panels
 * and step bars, grouped under titled cases. The multi-selects get fixed data and a handler that
 * does nothing, so their choices aren't kept here. The managed list, the color inputs and the step
 * bars do hold React state: a callback stores the new value, and the next render passes it back
 * down.
 */
import { useState } from 'react';
import { Button } from '~/shell/ui/buttons/Button';
import { StepGroup } from '~/shell/ui/buttons/StepGroup';
import { DropdownContent } from '~/shell/ui/dialogs/DropdownContent';
import { AnimatedMultiSelect } from '~/shell/ui/inputs/AnimatedMultiSelect';
import { InputColor } from '~/shell/ui/inputs/InputColor';
import { InputText } from '~/shell/ui/inputs/InputText';
import { SelectDynamic } from '~/shell/ui/inputs/SelectDynamic';
import { Case } from '../Case';

export const title = 'Pickers and option managers';

/**
 * Has the shape of a form field's state. It is passed as meta to a multi-select and to a color
 * input, so that both show an error without a form around them.
 */
const MISSING = { touched: true, error: 'Escolha pelo menos uma opção.' };
/**
 * Values run from 1 to 10,000, one above the index. Index 3 gets a long label, and the first
 * multi-select's slice(2, 5) picks the values 3, 4 and 5, so that long label is among the chosen
 * ones.
 */
const GROUPS = Array.from({ length: 10_000 }, (_, index) => ({
  value: index + 1,
  label:
    index === 3 ? 'Vendas por telefone para todas as lojas da região Sul e Sudeste' : `Grupo ${index + 1}`,
}));
const STEPS = ['Ambiente', 'Trilhas', 'Módulos e atividades', 'Revisão'];
const act = () => {};

function Categories() {
  // The options are built from these names with "Selecione..." in front, so an option's value is
  // the name's index plus 1. Editing "Segurança no trabalho" (value 2) therefore replaces index 1.
  // Deleting compares labels instead, so two categories with the same name would disappear
  // together.
  const [names, setNames] = useState(['Vendas', 'Segurança no trabalho', 'Boas-vindas']);
  const [chosen, setChosen] = useState('');
  return (
    <SelectDynamic
      label="Categoria"
      options={['Selecione...', ...names].map((label, value) => ({ value, label }))}
      value={chosen}
      onChange={({ target }) => setChosen(target.value)}
      onAdd={(text) => setNames([...names, text])}
      onEdit={(value, text) => setNames(names.with(Number(value) - 1, text))}
      onDelete={({ label }) => setNames(names.filter((name) => name !== label))}
    />
  );
}

function Color({ align }: { align?: 'left' }) {
  // Six hex digits without "#". The new value comes in the second argument of onChange. Both uses
  // of Color have their own state, so changing one leaves the other as it is.
  const [color, setColor] = useState('18cbfa');
  return (
    <InputColor
      label="Cor principal"
      align={align}
      value={color}
      onChange={(_, { value }) => setColor(value)}
    />
  );
}

export default function PickersSection() {
  // Both step bars share this state. The second one shows just the first two steps, so choosing
  // "Revisão" in the first gives it an active step that isn't in its list.
  const [step, setStep] = useState('Trilhas');
  return (
    <>
      <Case title="Many of many">
        <AnimatedMultiSelect
          id="groups"
          title="Grupos"
          help="Quem participa do ambiente"
          placeHolder="Escolha os grupos"
          options={GROUPS}
          value={GROUPS.slice(2, 5)}
          changeHandler={act}
        />
        <AnimatedMultiSelect placeHolder="E-mails" options={[]} meta={MISSING} changeHandler={act} />
        <AnimatedMultiSelect title="Todos" options={GROUPS} value={GROUPS} changeHandler={act} disabled />
        <AnimatedMultiSelect title="A caminho" options={[]} isFetching changeHandler={act} />
      </Case>
      <Case title="Options that can be managed">
        <Categories />
      </Case>
      <Case title="Color">
        <Color />
        <Color align="left" />
        <InputColor label="Cor secundária" initialValue="ff8800" required meta={MISSING} />
        <InputColor label="Cor bloqueada" value="8a2448" disabled />
      </Case>
      <Case title="Panel that a button opens">
        <DropdownContent button={<Button size="small">Filtrar</Button>}>
          <InputText label="Nome" />
        </DropdownContent>
        <DropdownContent
          alignRight
          button={
            <Button size="small" look="outlined">
              Filtrar à direita
            </Button>
          }
        >
          <InputText label="Nome" />
        </DropdownContent>
      </Case>
      <Case title="Steps">
        <StepGroup steps={STEPS} activeStep={step} stepWidth="25%" onStepClick={setStep} />
        <StepGroup steps={STEPS.slice(0, 2)} activeStep={step} fitWidth onStepClick={setStep} />
      </Case>
    </>
  );
}
