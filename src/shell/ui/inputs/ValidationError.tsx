import type { ReactNode } from 'react';
import { MessageAlert } from '../display/MessageAlert';
import { OfPart } from '../display/PartName';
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
}

/** The error under a form field, once the person has been there. Several may be told at once, each with its field. */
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
