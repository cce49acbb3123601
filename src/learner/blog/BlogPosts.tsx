/*
 * Draws a list of blog posts with a search field and either a title or buttons for the categories.
 * The filter and the load live in the list passed in: buttons and search only call its functions,
 * and the posts to show come back through the props. Within the current page of posts, cards are
 * drawn in portions as people approach the end.
 */
import { type FormEvent, useCallback, useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useEndInReach } from '~/shell/ui/behaviour/useEndInReach';
import { useFoundCount } from '~/shell/ui/behaviour/useFoundCount';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { InputText } from '~/shell/ui/inputs/InputText';
import { BlockBody } from '../home/blocks/BlockBody';
import { EmptyState } from '../layout/EmptyState';
import { BlogPostCard } from './BlogPostCard';
import './BlogPosts.css';
import { type BlogPost, selectBlogPostCategories } from './postRequests';
import type { BlogList } from './useBlogPosts';
import { useSteadyHeight } from './useSteadyHeight';

interface BlogPostsProps {
  list: BlogList;
  /** The posts on the current page of the list. */
  shown: BlogPost[];
  /** Title above the posts. Without a title, people can choose a category there. */
  title?: string;
}

/**
 * With a title, the class names get the suffix for pages that only show posts, and the choice of
 * category is left out. The search is there in both cases.
 */
export function BlogPosts({ list, shown, title }: BlogPostsProps) {
  const t = useTranslate();
  const suffix = title ? '__onlyPost' : '';
  // Passes on a count only after the load, so the number from an earlier search is not taken for
  // the new one. The second argument changes with category and keyword, which tells apart two
  // searches that find equally many posts.
  useFoundCount(list.load.status === 'loaded' ? shown.length : undefined, `${list.category} ${list.keyword}`);
  const place = useSteadyHeight(list.load.status === 'loading');
  return (
    <div className={`BlockBlogPosts BlockBlogPosts__container${suffix}`}>
      <div className={`BlockBlogPosts__header${suffix}`}>
        {title ? <h1 className="BlockBlogPosts__header_title">{title}</h1> : <Categories list={list} />}
        <Search
          list={list}
          className={title ? 'BlockBlogPosts__search_onlyPost' : 'BlockBlogPosts__search'}
        />
      </div>
      <div className="Row_Divider" />
      <div ref={place}>
        <BlockBody
          load={list.load}
          isEmpty={shown.length === 0}
          notFound={
            <div className="BlockBlogPosts__postsNotFound">
              <EmptyState icon="book-open" text={t('vyx.BlockBlogPosts.PostNotFound')}>
                {list.isFiltered && (
                  <Button look="outlined" size="small" clickHandler={list.showAll}>
                    {t('vyx.blog.clearsearch')}
                  </Button>
                )}
              </EmptyState>
            </div>
          }
        >
          <PostCards posts={shown} />
        </BlockBody>
      </div>
    </div>
  );
}

/** Number of cards drawn at first, and added whenever people reach the end. */
const PORTION = 30;

/**
 * With 70 posts, 30 cards are drawn, then 60, then the limit becomes 90: slice returns all 70 and
 * the marker at the end disappears, so nothing more is asked for.
 */
function PostCards({ posts }: { posts: BlogPost[] }) {
  const [drawn, setDrawn] = useState(PORTION);
  // Takes the count as an argument instead of reading the state, so the callback stays the same
  // across renders.
  const drawMore = useCallback((count: number) => setDrawn(count + PORTION), []);
  const endRef = useEndInReach(drawn, drawMore);
  return (
    <>
      <ul className="BlockBlogPosts__list">
        {posts.slice(0, drawn).map((post) => (
          <BlogPostCard key={post.postId} post={post} />
        ))}
      </ul>
      {posts.length > drawn && <div ref={endRef} />}
    </>
  );
}

function Categories({ list }: { list: BlogList }) {
  const t = useTranslate();
  const categories = useAppSelector(selectBlogPostCategories);
  // The empty span holds the first place in the header, before the search.
  if (categories.length === 0) return <span />;
  const all = [{ id: '', name: t('vyx.admin.BlockBlogPosts.All') }, ...categories];
  // ButtonGroup gets a position counted from 1. The entry for all posts gives 1, while a category
  // missing from the list gives -1 + 1 = 0, which matches no button.
  return (
    <ButtonGroup activeButton={all.findIndex(({ id }) => id === list.category) + 1}>
      {all.map(({ id, name }) => (
        <Button key={id} clickHandler={() => list.chooseCategory(id)}>
          {name}
        </Button>
      ))}
    </ButtonGroup>
  );
}

function Search({ list, className }: { list: BlogList; className: string }) {
  const t = useTranslate();
  const [text, setText] = useState(list.keyword);
  // Remembers the keyword last taken over from the list. When the list's keyword changes
  // elsewhere, as with the button that clears the search, the comparison below notices it during
  // rendering and the field follows. While people type, the keyword stays the same and their text
  // is left alone.
  const [found, setFound] = useState(list.keyword);
  if (list.keyword !== found) {
    setFound(list.keyword);
    setText(list.keyword);
  }

  // Called with an event by the form and without one by the icon. Preventing the default keeps the
  // browser from loading the page anew.
  function find(event?: FormEvent) {
    event?.preventDefault();
    list.find(text.trim());
  }
  function change(next: string) {
    setText(next);
    // Emptying the field ends an active search at once; other changes wait for Enter or the icon.
    // Without an active keyword there is nothing to undo.
    if (!next && list.keyword) list.find('');
  }
  const prompt = t('vyx.admin.BlockBlogPosts.Search');
  return (
    <search className={className}>
      <form onSubmit={find}>
        <InputText
          type="search"
          ariaLabel={prompt}
          placeholder={prompt}
          value={text}
          onChange={({ target }) => change(target.value)}
        />
        <div className="Row_Vertical_Divider" />
        <IconClickable icon="search" customClassName="BlockBlogPosts__searchKeyword" onClick={() => find()} />
      </form>
    </search>
  );
}
