import { recordEditor } from '../kit/editors/recordEditor';
import { picturesForText } from './picturesForText';
import { ACCEPTANCE_TERM, saveLegalText } from './saveLegalText';

interface StoredTerm {
  acceptance_term_id: number;
  /** HTML */
  acceptance_term_text: string;
  /** whether the term is in force */
  status: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    acceptanceTerm__inEditor: ResultBody<StoredTerm>;
  }
}

/** Pictures are only uploaded here, for use in the text. The stored term has no field for them. */
const pictures = picturesForText('custom', 'vyx.admin.TextPictures.OfTerm');

/** The terms that learners accept before they start. */
export default recordEditor({
  form: 'EditAcceptanceTerm',
  block: 'BlogForm',
  entity: 'acceptanceTerm__inEditor',
  path: ACCEPTANCE_TERM.path,
  id: 'acceptance_term_id',
  read: (term: StoredTerm) => ({ ...term, ...pictures.start }),
  start: { status: true, ...pictures.start },
  elements: [
    {
      type: 'RichText',
      name: 'acceptance_term_text',
      label: 'vyx.admin.AcceptanceTermForm.Text',
      height: 400,
      required: true,
    },
    pictures.element,
    { type: 'Checkbox', name: 'status', label: 'vyx.admin.BlogForm.Active' },
  ],
  store: (term, _values, _context, notices) => saveLegalText(ACCEPTANCE_TERM, term, notices),
  reload: ['acceptanceTerm'],
});
