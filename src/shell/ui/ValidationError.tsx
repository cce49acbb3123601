import type { ReactNode } from 'react';
import { MessageAlert } from './MessageAlert';
import { useWholeName } from './PartName';
import './ValidationError.css';

/** What a form knows of a field beside its value. */
export interface FieldMeta {
  error?: ReactNode;
  /** the person has been in the field */
  touched?: boolean;
}

interface ValidationErrorProps {
  meta?: FieldMeta;
  /** for the field's `aria-describedby` */
  id?: string;
  /** the field: several may be wrong at once, and who hears it does not see where it stands */
  fieldName?: string;
}

/** The error under a form field, once the person has been there. */
export function ValidationError({ meta, id, fieldName }: ValidationErrorProps) {
  const name = useWholeName(fieldName);
  if (!meta?.touched || !meta.error) return null;
  return (
    <div className="ValidationError">
      <MessageAlert type="danger" testId="MessageAlert__ValidationError">
        {name && <span className="visually-hidden">{name} – </span>}
        <span id={id}>{meta.error}</span>
      </MessageAlert>
    </div>
  );
}
