import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { NamedPart } from '~/shell/ui/display/PartName';
import { InputText } from '~/shell/ui/inputs/InputText';
import { WRONG_EMAIL, wrongEmails } from './topics';

interface RecipientsProps {
  emails: string[];
  onChange: (emails: string[]) => void;
}

/**
 * Edits the e-mail addresses that are notified of new questions on the board, one on each line. There is
 * always at least one line.
 */
export function Recipients({ emails, onChange }: RecipientsProps) {
  const t = useTranslate();
  const label = t('vyx.admin.WikiFormConfig.SendEmail');
  const lines = emails.length ? emails : [''];
  const list = useRef<HTMLDivElement>(null);
  /** the lines as they were on blur, so that an address is not marked as wrong while it is being typed */
  const [written, setWritten] = useState<string[]>([]);

  /** Adds a line and gives it the focus. */
  function add() {
    flushSync(() => onChange([...lines, '']));
    const inputs = list.current?.querySelectorAll('input');
    inputs?.[inputs.length - 1]?.focus();
  }
  return (
    <div ref={list} className="WikiFormConfig__recipients">
      {lines.map((email, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a line is known by its place alone
        <div key={place} className="WikiFormConfig__recipient">
          <InputText
            type="email"
            label={place === 0 ? label : undefined}
            ariaLabel={place === 0 ? undefined : `${label} ${place + 1}`}
            value={email}
            meta={{
              touched: written.includes(email),
              error: wrongEmails(email).length ? t(WRONG_EMAIL) : undefined,
            }}
            onBlur={() => setWritten((others) => [...others, email])}
            onChange={({ target }) => onChange(lines.with(place, target.value))}
          />
          {place > 0 && (
            <NamedPart name={email || String(place + 1)}>
              <Button
                look="outlined"
                size="tiny"
                icon="minus"
                label={t('vyx.admin.FormEngine.Remove')}
                clickHandler={() => onChange(lines.toSpliced(place, 1))}
              />
            </NamedPart>
          )}
        </div>
      ))}
      <Button look="outlined" size="tiny" icon="plus" clickHandler={add}>
        {t('vyx.admin.WikiFormConfig.AddEmail')}
      </Button>
    </div>
  );
}
