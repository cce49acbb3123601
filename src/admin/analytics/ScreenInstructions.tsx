import { safeAddress } from '~/core/addresses/addresses';
import './ScreenInstructions.css';

interface ScreenInstructionsProps {
  className: string;
  /** description of the screen, title of the help article, and the next step */
  texts: [about: string, article: string, next: string];
  /** address of the article; without it, the title is no link */
  address?: string;
}

/** An introduction at the top of a screen. */
export function ScreenInstructions({ className, texts, address }: ScreenInstructionsProps) {
  const [about, article, next] = texts;
  const href = safeAddress(address);
  return (
    <div className={`ScreenInstructions ${className}`}>
      <p>
        {about.trim()}{' '}
        {href ? (
          <a href={href} target="_blank" rel="noopener noreferrer">
            {article}
          </a>
        ) : (
          article
        )}
        .
      </p>
      <p>{next}</p>
    </div>
  );
}
