import type { ReactNode } from 'react';
import { MessageAlert } from '../display/MessageAlert';
import { OfPart } from '../display/PartName';
import './ValidationError.css';

/** State of a field in its form. */
export interface FieldMeta {
  error?: ReactNode;
  /** people have been in the field, or tried to save */
  touched?: boolean;
}

interface ValidationErrorProps {
  meta?: FieldMeta;
  /** id for the field's `aria-describedby` */
  id?: string;
}

/** Error message below a field, shown once the field is `touched`. */
export function ValidationError({ meta, id }: ValidationErrorProps) {
  if (!meta?.touched || !meta.error) return null;
  return (
    <div className="ValidationError">
      <MessageAlert type="danger" testId="MessageAlert__ValidationError">
        <span id={id}>{meta.error}</span>
        <OfPart />
      </MessageAlert>
    </div>
  );
}
