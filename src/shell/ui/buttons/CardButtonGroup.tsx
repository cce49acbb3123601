import { type ReactNode, useState } from 'react';
import { CardButton, type CardButtonProps } from './CardButton';
import './CardButtonGroup.css';

interface CardButtonOption extends Omit<CardButtonProps, 'active' | 'id'> {
  /** marks this card as active until people click a card */
  selected?: boolean;
}

interface CardButtonGroupProps {
  title?: ReactNode;
  options: CardButtonOption[];
}

/** Cards of which the last clicked one is active. */
export function CardButtonGroup({ title, options }: CardButtonGroupProps) {
  const [clicked, setClicked] = useState<number>();
  return (
    <div className="CardButtonGroup">
      <span className="text-md">{title}</span>
      <div className="CardButtonGroup__list">
        {options.map(({ selected = false, onClick, ...option }, index) => (
          <CardButton
            // biome-ignore lint/suspicious/noArrayIndexKey: a card is known by its place, as the clicked one is
            key={index}
            {...option}
            // The administrators' tour finds the cards by this id.
            id="step1_Content"
            active={clicked === undefined ? selected : clicked === index}
            onClick={() => {
              setClicked(index);
              onClick?.();
            }}
          />
        ))}
      </div>
    </div>
  );
}
