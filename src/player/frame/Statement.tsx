import { plainText, shorten } from '~/core/texts';
import { HtmlContent } from '~/shell/ui/HtmlContent';
import type { ActivityPlayerProps } from '../contract';

const MEDIA = /<(img|iframe|video|audio|table)\b/i;

type Asked = Pick<ActivityPlayerProps, 'activity'>;

const isWritten = (question = '') => MEDIA.test(question) || plainText(question) !== '';

/** What an activity asks or tells. Where nothing is written, its title is the question. */
export const Statement = ({ activity: { question = '', title } }: Asked) =>
  isWritten(question) ? <HtmlContent html={question} /> : <div>{title}</div>;

/** Longer ones are there to be read, not to name what is around them. */
const LONGEST_NAME = 160;

/** The beginning of the question as a text, for screen readers; hidden titles are left out. */
export const statementText = ({ question = '', title = '' }: Asked['activity']): string =>
  shorten(isWritten(question) ? plainText(question) : title, LONGEST_NAME);
