import { safeAddress } from '~/core/addresses/addresses';
import './ScreenInstructions.css';

interface ScreenInstructionsProps {
  className: string;
  /** what the screen shows, ending in the name of the article that explains it, and what to do here */
  texts: [about: string, article: string, next: string];
  /** of the article; without one its name is no link */
  address?: string;
}

/** The lines at the beginning of a screen. */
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
