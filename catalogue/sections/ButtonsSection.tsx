/*
 * Shows buttons, icons and choice cards in their different states. The lists at the top are mapped
 * to elements, so a look added to `LOOKS` appears in the case of each size and in the disabled
 * one. Combinations that follow no pattern, such as an icon alone, a link or a long text in a
 * narrow stage, are written out one by one. The click handlers do nothing, so the page keeps no
 * state.
 */
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { Case } from '../Case';

/**
 * The catalogue shows this as the heading of the page; the link in its bar takes the name from the
 * file instead.
 */
export const title = 'Buttons and icons';

/**
 * `undefined` stands for a button without a look. `as const` keeps the literal types, so that a
 * misspelt look can fail the type check. Seven looks in three sizes make 21 buttons, and the
 * disabled case adds 7.
 */
const LOOKS = [undefined, 'strong', 'outlined', 'chosen', 'plain', 'danger', 'success'] as const;
const ICONS =
  'trophy star store bell trash-alt certificate info-circle custom-coin custom-list custom-plus'.split(' ');
const act = () => {};

/**
 * One ordinary card, one selected, one disabled, and one with a long label and no description.
 */
const CARDS = [
  { icon: 'book-open', label: 'Leitura', description: 'Um texto com imagens' },
  { icon: 'play-circle', label: 'Vídeo', description: 'Arquivo próprio ou da internet', selected: true },
  { icon: 'comments', label: 'Fórum', description: 'Em breve', disabled: true },
  { icon: 'question-circle', label: 'Questionário com várias alternativas e correção automática' },
];

export default function ButtonsSection() {
  // The `undefined` size and look get the key '', which no other entry of their lists uses, so
  // keys stay unique among siblings.
  return (
    <>
      {([undefined, 'small', 'tiny'] as const).map((size) => (
        <Case key={size ?? ''} title={`Looks, ${size ?? 'usual size'}`}>
          {LOOKS.map((look) => (
            <Button key={look ?? ''} look={look} size={size} clickHandler={act}>
              <Label id="vyx.all.continue" />
            </Button>
          ))}
        </Case>
      ))}
      <Case title="Disabled">
        {LOOKS.map((look) => (
          <Button key={look ?? ''} look={look} clickHandler={act} disabled>
            <Label id="vyx.all.continue" />
          </Button>
        ))}
      </Case>
      <Case title="With an icon, an icon alone, as a link">
        <Button icon="plus" clickHandler={act}>
          <Label id="vyx.admin.FormEngine.Add" />
        </Button>
        <Button icon="search" look="outlined" label="Buscar" clickHandler={act} />
        <Button link="/ButtonsSection" look="plain">
          <Label id="vyx.all.back" />
        </Button>
      </Case>
      <Case title="Long text, growing" isNarrow>
        <Button clickHandler={act}>Começar a trilha de boas-vindas para novos colaboradores da loja</Button>
        <Button grow="true" look="outlined" clickHandler={act}>
          <Label id="vyx.all.loadmore" />
        </Button>
      </Case>
      <Case title="Icons">
        {ICONS.map((name) => (
          <Icon key={name} name={name} size="2x" />
        ))}
        <Icon name={['fab', 'youtube']} size="2x" />
        <Icon name={['far', 'bell']} size="2x" />
        <Icon name="spinner" size="2x" spin />
        <IconClickable icon="pen" onClick={act} />
        <IconClickable icon="trash-alt" onClick={act} />
        <IconClickable icon="times" onClick={act} disabled />
      </Case>
      <Case title="One of several" isNarrow>
        <ButtonGroup activeButton={1}>
          {['Todos', 'Recebidos', 'Enviados', 'Aguardando aprovação', 'Recusados'].map((name) => (
            <Button key={name}>{name}</Button>
          ))}
        </ButtonGroup>
      </Case>
      <Case title="Cards">
        <CardButtonGroup title="O que as pessoas vão fazer?" options={CARDS} />
      </Case>
    </>
  );
}
