/*
 * Draws one answer or comment: a title with author and date, the text, the attached files, and
 * buttons to edit, delete and reply. It decides no rights and changes nothing itself; the caller
 * passes a function for each permitted action, and a missing function leaves its button out. Class
 * names come from `classesOf`, which combines the kind of post with the roles of reader and
 * author. The reader's role is read from the store, the author's from the post.
 */
import { useAppSelector } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { selectIsAdmin } from '~/core/user/user';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { Attachments } from './Attachments';
import './Post.css';
import type { BoardAuthor } from './questions';
import type { Change } from './useBoardList';

const ANSWER = 'DirectChannelQuestionBodyQuestionAnswer';
const ICONS = 'DirectChannelQuestionBodyEditAndDeleteIcons';

/** Number of letters of a post's text that are used in names of buttons. */
const NAMING_LETTERS = 60;

/** Classes that customers' style sheets use. They depend on whether the reader is an administrator. */
function classesOf(kind: 'answer' | 'comment', isAdmin: boolean, isByAdmin: boolean, wikiId: number) {
  // Two roles are in play: `isAdmin` is about the reader and selects the stem, `isByAdmin` is
  // about the author and selects the side. Mixing them up would put customers' styles on the wrong
  // posts.
  const side = isByAdmin ? 'admin' : 'user';
  if (kind === 'answer') {
    const stem = `${ANSWER}__${isAdmin ? 'UnansweredQuestion' : 'QuestionAnswered'}`;
    // The space before a modifier matters. For an administrator, `box` is two classes, one ending
    // in `__UnansweredQuestion` and `--answered`. For another reader of an administrator's answer,
    // it is a single class that ends in `__QuestionAnswered--admin`.
    return {
      area: `${ANSWER}__AnswerArea`,
      box: isAdmin ? `${stem} --answered` : `${stem}--${side}`,
      head: undefined,
      title: classNames(`${stem}Title`, isAdmin && `--${wikiId}`),
      text: `${stem}Answer`,
      files: { block: `${ANSWER}__AnswerAreaFile`, modifier: '--answered', link: `${ANSWER}__AnswerFile` },
      reply: `${ANSWER}__Answer--${side}`,
    };
  }
  const block = 'DirectChannelQuestionBodyQuestionComment';
  const stem = `${block}__${isAdmin ? 'UncommentedQuestion' : 'QuestionCommented'}`;
  // Unlike an answer, a comment shows its author's side to administrators too, as a separate class
  // such as `--user`. `reply` keeps the prefix of answers, so both kinds share that class.
  return {
    area: `${block}__CommentArea`,
    box: isAdmin ? `${stem} --${side}` : `${stem}--${side}`,
    head: !isAdmin && `${block}__CommentedQuestionSpan`,
    title: classNames(`${stem}Title`, isAdmin && `--${wikiId}`),
    text: `${stem}Comment`,
    files: { block: `${block}__CommentAreaFile`, modifier: `--${side}`, link: `${block}__CommentFile` },
    reply: `${ANSWER}__Answer--${side}`,
  };
}

interface PostProps {
  kind: 'answer' | 'comment';
  /**
   * Appears only in the title's class for administrators, for example as `--42`.
   */
  wikiId: number;
  author: BoardAuthor | null | undefined;
  date: string;
  text: string;
  /**
   * Addresses of the files in one string, separated by `|` as `joinFiles` writes them.
   */
  files: string | null | undefined;
  /** The following actions are undefined for people without the right to them. */
  removeFile?: (place: number) => Change;
  onEdit?: () => void;
  onDelete?: () => void;
  onReply?: () => void;
}

/** Shows an answer or a comment. */
export function Post({ kind, wikiId, author, ...post }: PostProps) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const isAdmin = useAppSelector(selectIsAdmin);
  // A post without an author counts as written by a user, because undefined is not equal to 1.
  const isByAdmin = author?.profile_adm_id === 1;
  const classes = classesOf(kind, isAdmin, isByAdmin, wikiId);
  // An empty name drops the author from the title and, through `filter(Boolean)`, from the
  // buttons' names. The name Admin and the text Thanks give "Admin, Thanks"; without an author the
  // result is "Thanks", with no leading comma.
  const name = author?.name ?? '';
  // Names of buttons contain the author and the beginning of the text, because one person may have written
  // several posts.
  const named = [name, shorten(post.text, NAMING_LETTERS)].filter(Boolean).join(', ');
  return (
    <div className={classNames('Post', isByAdmin && 'Post--admin', classes.area)}>
      <div className={classes.box}>
        <div className={classNames('Post__head', classes.head)}>
          <p className={`Post__title ${classes.title}`}>
            {name && (
              <>
                {t('vyx.admin.DirectChannel.AnsweredIn').trim()} <strong>{name}</strong> -{' '}
              </>
            )}
            {formatDate(post.date)}
          </p>
          {post.onEdit && (
            <Button
              customClass={`${ICONS}__btnEdit`}
              look="plain"
              size="small"
              icon="pen"
              label={`${t('vyx.ui.edit')}: ${named}`}
              clickHandler={post.onEdit}
            />
          )}
          {post.onDelete && (
            <Button
              customClass={`${ICONS}__btnDelete`}
              look="danger"
              size="small"
              icon="trash-alt"
              label={`${t('vyx.admin.DirectChannel.Delete')}: ${named}`}
              clickHandler={post.onDelete}
            />
          )}
        </div>
        <p className={`Post__text ${classes.text}`}>{post.text}</p>
      </div>
      <Attachments files={post.files} remove={post.removeFile} {...classes.files} />
      {post.onReply && (
        <div className={classes.reply}>
          <Button
            customClass={`${ANSWER}__AnswerFile`}
            look="plain"
            size="small"
            icon="reply"
            label={`${t('vyx.admin.DirectChannel.Reply')}: ${named}`}
            clickHandler={post.onReply}
          >
            {t('vyx.admin.DirectChannel.Reply')}
          </Button>
        </div>
      )}
    </div>
  );
}
