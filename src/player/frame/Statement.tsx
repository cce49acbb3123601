import { plainText, shorten } from '~/core/texts/texts';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import type { ActivityPlayerProps } from '../contract';

const MEDIA = /<(img|iframe|video|audio|table)\b/i;

type Asked = Pick<ActivityPlayerProps, 'activity'>;

const isWritten = (question = '') => MEDIA.test(question) || plainText(question) !== '';

/** The activity's question, or its title if the question is empty. */
export const Statement = ({ activity: { question = '', title } }: Asked) =>
  isWritten(question) ? <HtmlContent html={question} /> : <div>{title}</div>;

/** Longer questions are unsuitable as an accessible name. */
const LONGEST_NAME = 160;

/** The beginning of the question as plain text, as a name for screen readers. */
export const statementText = ({ question = '', title = '' }: Asked['activity']): string =>
  shorten(isWritten(question) ? plainText(question) : title, LONGEST_NAME);
