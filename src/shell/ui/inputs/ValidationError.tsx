import type { ReactNode } from 'react';
import { useStill } from '../behaviour/useStill';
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
  const error = useStill(meta?.touched && meta.error);
  if (!error) return null;
  return (
    <div className="ValidationError">
      <MessageAlert type="danger" testId="MessageAlert__ValidationError">
        <span id={id}>{error}</span>
        <OfPart />
      </MessageAlert>
    </div>
  );
}
