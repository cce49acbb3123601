/*
 * Renders the found questions as a list in which each row's button passes the question's text,
 * also used as the React key, to `onChoose`.
 */
import { ChooseFound } from './ChooseFound';
import type { FoundListProps } from './robotTabs';

export const RelatedQuestions = ({ found, onChoose }: FoundListProps) => (
  <ul className="RelatedQuestions__main">
    {found.map(({ value, title }) => (
      <li key={value} className="RobotRelatedQuestionsItem__item">
        {title}
        <ChooseFound
          className="RobotRelatedQuestionsItem__content"
          title={title}
          onChoose={() => onChoose(value)}
        />
      </li>
    ))}
  </ul>
);
