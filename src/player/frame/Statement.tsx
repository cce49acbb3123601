import { plainText } from '~/core/texts';
import { HtmlContent } from '~/shell/ui/HtmlContent';
import type { ActivityPlayerProps } from '../contract';

const MEDIA = /<(img|iframe|video|audio|table)\b/i;

/** What an activity asks or tells. Where nothing is written, its title is the question. */
export function Statement({ activity }: Pick<ActivityPlayerProps, 'activity'>) {
  const { question = '', title } = activity;
  const isWritten = MEDIA.test(question) || plainText(question) !== '';
  return isWritten ? <HtmlContent html={question} /> : <div>{title}</div>;
}
