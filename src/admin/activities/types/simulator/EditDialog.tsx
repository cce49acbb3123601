import { isEqual } from 'es-toolkit';
import { type Dispatch, type ReactNode, type SetStateAction, useState } from 'react';
import { WorkDialog } from '../../../kit/host/WorkDialog';

interface EditDialogProps<Part> {
  title: string;
  /** the part of the story to edit; the dialog changes a copy */
  part: Part;
  onConfirm: (part: Part) => void;
  onClose: () => void;
  /** style class of the content */
  block: string;
  medium?: boolean;
  children: (part: Part, change: Dispatch<SetStateAction<Part>>) => ReactNode;
}

/** A dialog that edits one part of a story, which changes only on Confirm. */
export function EditDialog<Part>(props: EditDialogProps<Part>) {
  const { title, part, onConfirm, onClose, block, medium, children } = props;
  const [edited, setEdited] = useState(part);
  return (
    <WorkDialog
      title={title}
      medium={medium}
      hasChanges={!isEqual(edited, part)}
      onClose={onClose}
      onConfirm={() => onConfirm(edited)}
    >
      <div className={block}>{children(edited, setEdited)}</div>
    </WorkDialog>
  );
}
