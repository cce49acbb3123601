/*
 * Draws one blog post as a list item with cover, title, author, date, the beginning of its text
 * and the number of comments. Everything comes from the post passed in; the card loads nothing
 * itself. The title links to the post below the blog address of the post's own competition, so the
 * link does not depend on the page that shows the card.
 */
import { useMemo } from 'react';
import { Link, useLocation } from 'react-router';
import { safeAddress } from '~/core/addresses/addresses';
import { plainText, shorten } from '~/core/texts/texts';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { NamedPart } from '~/shell/ui/display/PartName';
import { addressOf } from '../places';
import './BlogPostCard.css';
import type { BlogPost } from './postRequests';

/** Number of characters in a post's preview, more than fit on the card. */
const PREVIEW_LENGTH = 400;

/** Preview of a post. Companies' style sheets use two sets of class names, so most elements have both. */
export function BlogPostCard({ post }: { post: BlogPost }) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const { postId, competitionId, title, user, registrationDate, totalOfComments } = post;
  // Picks the heading level by page: h3 on the home page, h2 elsewhere. The query is not part of
  // pathname, so /home?posts=3 gives h3 too.
  const Title = useLocation().pathname === '/home' ? 'h3' : 'h2';
  // Markup is removed before shortening, so that tags do not use up the 400 characters and none is
  // cut in half. A post without a text gives an empty preview. The result is kept until the text
  // changes, which spares long posts the work on each render.
  const text = useMemo(() => shorten(plainText(post.post ?? ''), PREVIEW_LENGTH), [post.post]);
  // Without a usable address the card draws a book icon and gets the class Empty, so a missing
  // picture leaves no broken image.
  const cover = safeAddress(post.image);
  return (
    <li className="BlogPostCard BlogPostCard_Container">
      <div className={classNames('BlogPostCard_Container__BlogCover', !cover && 'Empty')}>
        {cover ? <img src={cover} alt="" loading="lazy" /> : <Icon name="book-open" size="2x" />}
      </div>
      <div className="BlogPostCard__body BlogPostCard_Container__Body">
        <Title className="BlogPostCard__title BlogPostCard_Container_Body__Title">
          <Link to={`${addressOf('blog', { competitionId })}/${postId}`}>{title}</Link>
        </Title>
        <p className="BlogPostCard__facts">
          <span className="BlogPostCard__createdBy BlogPostCard_Container_Body__CreatedBy">{user?.name}</span>
          <span className="BlogPostCard__registrationDate BlogPostCard_Container_Body__RegistrationDate">
            {formatDate(registrationDate)}
          </span>
        </p>
        <p className="BlogPostCard__description BlogPostCard_Container_Body__Description">{text}</p>
        <div className="BlogPostCard__comments BlogPostCard_Container_Body__Footer">
          <span className="BlogPostCard__totalComments">
            <Icon name={['far', 'comments']} /> {totalOfComments}{' '}
            {t(totalOfComments === 1 ? 'vyx.blog.onecomment' : 'vyx.admin.BlogPostCard.Comments')}
          </span>
          {/* Only decoration: the title's link covers the whole card. */}
          <span className="BlogPostCard_Container_Body__ButtonAcess" aria-hidden="true">
            {t('vyx.admin.BlogPostCard.Access')} <Icon name="chevron-right" size="xs" />
          </span>
        </div>
      </div>
      <div className="BlogPostCard__Edit_Button">
        <NamedPart name={title}>
          <EditorShortcut place="blogPost" facts={{ postId, competitionId }} />
        </NamedPart>
      </div>
    </li>
  );
}
