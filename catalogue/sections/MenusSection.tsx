/*
 * Shows menus, tabs, a folding panel, tooltips and a text field with suggestions. The lists at the
 * top feed several examples each, so that the examples differ in their props and not in their
 * content. The panel is the one control whose state is held here; the others get fixed props.
 */
import { useState } from 'react';
import { Button } from '~/shell/ui/buttons/Button';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { Dropdown } from '~/shell/ui/dialogs/Dropdown';
import { Help } from '~/shell/ui/dialogs/Help';
import { Accordion } from '~/shell/ui/display/Accordion';
import { Icon } from '~/shell/ui/display/Icon';
import { Autocomplete } from '~/shell/ui/inputs/Autocomplete';
import { Case } from '../Case';

export const title = 'Menus, tabs and tooltips';

/**
 * Covers an ordinary entry, a disabled one and a divider. `as const` keeps the type of the divider
 * the literal 'divider'; without it the property would widen to string.
 */
const ENTRIES = [
  { label: 'Editar' },
  { label: 'Duplicar' },
  { label: 'Publicar', disabled: true },
  { type: 'divider' as const },
  { label: 'Excluir' },
];

/**
 * A label can be an element, which is how one menu sits inside another. `slice(0, 2)` gives the
 * inner menu 'Editar' and 'Duplicar', without the disabled entry and the divider.
 */
const NESTED = [
  { label: 'Editar' },
  { label: <Dropdown button="Mover para" direction="left" menuItems={ENTRIES.slice(0, 2)} /> },
];

/**
 * The id is the index, so the first person has id 0; a check for a missing id must not treat 0 as
 * missing.
 */
const PEOPLE = ['Ana Nogueira', 'Beatriz Araújo', 'Caio Santos', 'Débora Anjos'].map((label, id) => ({
  id,
  label,
}));

/**
 * The labels also serve as keys, so they must differ. Five of them are meant to be too many for
 * the narrow stage.
 */
const TABS = ['Geral', 'Atividades', 'Tentativas', 'Regras de sorteio', 'Relacionamentos'];

export default function MenusSection() {
  // Starts open, so that the content is visible without a click. The panel gets this value and
  // asks for a change through `onToggle`.
  const [isOpen, setIsOpen] = useState(true);
  // In the first row of tabs 'Atividades', at index 1, has the count 12 and 'Tentativas', at index
  // 2, the alert; the others get 0 and false. Reordering `TABS` moves both marks to other labels.
  return (
    <>
      <Case title="Menus">
        <Dropdown button={<Button icon="chevron-down">Ações</Button>} menuItems={ENTRIES} />
        <Dropdown button="Pequeno, para a direita" direction="right" size="tiny" menuItems={ENTRIES} />
        <Dropdown button={<Icon name="ellipsis-v" />} label="Mais" align="end" menuItems={ENTRIES} />
        <Dropdown button="Carregando" isFetching />
        <Dropdown button="Com um menu dentro" align="end" menuItems={NESTED} />
      </Case>
      <Case title="Tabs">
        <NavTabs>
          {TABS.map((label, index) => (
            <NavTab key={label} label={label} count={index === 1 ? 12 : 0} alert={index === 2}>
              {label}
            </NavTab>
          ))}
        </NavTabs>
      </Case>
      <Case title="Tabs without room" isNarrow>
        <NavTabs activeTab={3}>
          {TABS.map((label) => (
            <NavTab key={label} label={label}>
              {label}
            </NavTab>
          ))}
        </NavTabs>
      </Case>
      <Case title="Tabs over the whole width">
        <NavTabs isTabExpanded>
          <NavTab label="Recebidos">Recebidos</NavTab>
          <NavTab label="Enviados">Enviados</NavTab>
        </NavTabs>
      </Case>
      <Case title="Folding away" isNarrow>
        <Accordion
          title="Você recomendaria esta trilha a um colega?"
          isOpen={isOpen}
          onToggle={() => setIsOpen(!isOpen)}
        >
          De 0 a 10, quanto mais, melhor.
        </Accordion>
      </Case>
      <Case title="Explanations">
        <Help>Pontos somam para o ranking.</Help>
        <Help title="Moedas" icon="info-circle">
          Troque suas moedas por prêmios na loja. Elas não mudam a sua posição no ranking.
        </Help>
        <Help customClass="Help--right">À direita, onde há espaço.</Help>
      </Case>
      <Case title="Suggestions" isNarrow>
        <Autocomplete placeholder="Digite um nome" suggestions={PEOPLE} />
        <Autocomplete offersAll placeholder="Escolha um colega" suggestions={PEOPLE} />
        <Autocomplete
          placeholder="Colega"
          suggestions={PEOPLE}
          meta={{ touched: true, error: 'Escolha uma pessoa' }}
        />
      </Case>
    </>
  );
}
