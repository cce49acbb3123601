/*
 * Shows a question with one button for each choice and hands the clicked choice to its caller. It
 * doesn't remember the click; the player moves the story on.
 */
import { Icon } from '~/shell/ui/display/Icon';
import type { SimulatorChoice } from './script';

interface SimulatorQuestionProps {
  question: string;
  choices: SimulatorChoice[];
  /**
   * Gets the choice object itself, which `SimulatorPlayer` passes to `choose` together with the
   * latest state.
   */
  onChoose: (choice: SimulatorChoice) => void;
}

export const SimulatorQuestion = ({ question, choices, onChoose }: SimulatorQuestionProps) => (
  <div className="SimulatorQuestion">
    <div className="SimulatorQuestion__main">
      <h2>{question}</h2>
      {choices.map((choice, index) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: two choices may read alike
          key={index}
          type="button"
          className="SimulatorQuestion__choice"
          data-testid={`SimulatorQuestion__choice__${index}`}
          onClick={() => onChoose(choice)}
        >
          {choice.choice}
          <Icon name="arrow-right" />
        </button>
      ))}
    </div>
  </div>
);
