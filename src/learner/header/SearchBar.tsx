/*
 * Offers a search field whose results open in a popup, grouped by category. The first focus loads
 * a list without a search text, and typing then filters that list in the browser. Only when the
 * list may be incomplete does a pause in typing send the text to the service. `found` holds the
 * last outcome, and matches, groups and the flat list of options are derived from it, the text and
 * the category at each render. The text field keeps or regains the focus, because the open state
 * of the list depends on it.
 */
import { useRef, useState } from 'react';
import { useNavigate, useParams } from 'react-router';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { useTimeout } from '~/core/time/useTimeout';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { matchingItems, SEARCH_LIMIT, type SearchItem, searchUsers } from '~/core/user/search';
import { TryAgain } from '~/shell/loading/TryAgain';
import { useIsPhoneLayout } from '~/shell/theme/WindowSizeProvider';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { ClickOutside } from '~/shell/ui/dialogs/ClickOutside';
import { usePopup } from '~/shell/ui/dialogs/usePopup';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { Spinner } from '~/shell/ui/display/Spinner';
import { useOptionList } from '~/shell/ui/inputs/useOptionList';
import { addressOf } from '../places';
import './SearchBar.css';

/**
 * The entry with the empty type stands for no restriction and must stay first: the groups are
 * built from `slice(1)`, and the initial category is the empty text as well. The other types are
 * compared with `entity_type_id` of the items.
 */
const CATEGORIES = [
  { type: '', label: 'vyx.admin.SearchBar.All' },
  { type: 'CP', label: 'vyx.admin.SearchBar.Environment' },
  { type: 'TR', label: 'vyx.admin.SearchBar.Track' },
  { type: 'RD', label: 'vyx.admin.SearchBar.Module' },
  { type: 'AT', label: 'vyx.admin.SearchBar.Activity' },
] as const;

/** Maximum number of results in each category. */
const SHOWN = 30;
/**
 * Milliseconds without a change of the text before the service is asked.
 */
const TYPING_PAUSE = 400;

/**
 * Limit passed to `shorten` for both the name and the description of a result.
 */
const LONGEST = 53;

/**
 * `text` in the loaded state is what the service searched for, not what the field shows now. It is
 * empty for the list loaded without a search.
 */
type Found =
  | { status: 'loading' }
  | { status: 'failed'; error: unknown }
  | { status: 'loaded'; items: SearchItem[]; text: string };

/** Finds an environment, a track, a module or an activity by a part of its name. */
export function SearchBar() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { competitionId } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const [text, setText] = useState('');
  const [category, setCategory] = useState('');
  const [found, setFound] = useState<Found>();
  const boxRef = useRef<HTMLDivElement>(null);
  // Number of the latest request. It is a ref because a running `load` must see the current value,
  // and a change needs no render.
  const requested = useRef(0);

  // Fetches items for a search text and stores the outcome in `found`. A failure becomes a state
  // rather than a rejection, so callers can ignore the promise.
  async function load(search = '') {
    requested.current += 1;
    const turn = requested.current;
    // Results that are already loaded stay visible during a further search. The spinner appears
    // only if there is nothing to show yet or the last request failed.
    setFound((before) => (before?.status === 'loaded' ? before : { status: 'loading' }));
    const next = await dispatch(searchUsers(customerId, userId, search)).then(
      (items): Found => ({ status: 'loaded', items, text: search }),
      (error: unknown): Found => {
        console.error(error);
        return { status: 'failed', error };
      },
    );
    // Answers can arrive out of order. If request 1 for "ro" ends after request 2 for "road", its
    // turn 1 no longer equals 2 and it is dropped, so older results never replace newer ones.
    if (turn === requested.current) setFound(next);
  }

  // The service lists at most `SEARCH_LIMIT` items. If there are more, the service itself must search for the
  // typed text.
  const isCut = found?.status === 'loaded' && (found.items.length >= SEARCH_LIMIT || found.text !== '');
  // Spaces at the ends don't count, so adding a space after a word starts no new search.
  const wanted = text.trim();
  // A result of a text search counts as cut however short it is, since it holds only the items for
  // that text. After "road", typing "river" therefore asks the service again. An emptied field
  // asks for nothing, and neither does a failed state, so a failing search doesn't repeat itself.
  const isMissing = isCut && wanted && found.text !== wanted;
  useTimeout(() => void load(wanted), isMissing ? TYPING_PAUSE : null, wanted);

  const matches = found?.status === 'loaded' ? matchingItems(found.items, text) : [];
  const groups = CATEGORIES.slice(1)
    .filter(({ type }) => !category || category === type)
    .map(({ type, label }) => {
      // Within each category, the items keep the order that `matchingItems` gave them.
      const items = matches.filter((item) => item.entity_type_id === type);
      // With 45 matches, 30 are shown and the title gains the text with 30 and 45. With 12
      // matches, nothing is cut and the title is just the label and a colon.
      const shown = items.slice(0, SHOWN);
      const cut = fillPlaceholders(t('vyx.ui.searchcut'), { shown: shown.length, all: items.length });
      return { title: shown.length < items.length ? `${t(label)}: ${cut}` : `${t(label)}:`, items: shown };
    })
    .filter(({ items }) => items.length);
  // One flat list in the order of the screen, so that the highlight can move from one group into
  // the next.
  const options = groups.flatMap(({ items }) => items);

  // Leaves `found` alone, so the next search starts from the items already loaded. The empty text
  // also closes the popup.
  function clear() {
    setText('');
    setCategory('');
  }
  const list = useOptionList({
    id: 'searchbar',
    options,
    text,
    onText(next) {
      setText(next);
      // Typing after a failure tries again without a search text. This sets `found` to loading, so
      // the next keystrokes don't start further requests; if the list turns out to be cut, the
      // typed text is searched after the pause.
      if (found?.status === 'failed') load();
    },
    onChoose({ route_navigation }: SearchItem) {
      // Emptying the field first closes the popup before the page changes. An item without its own
      // route leads to the modules of the current environment.
      clear();
      navigate(route_navigation ?? addressOf('modules', { competitionId }));
    },
  });
  /**
   * True while the focus is in the search bar, but not in its text field, as on the button of a category. The
   * results must then stay open.
   */
  const [isBesideField, setIsBesideField] = useState(false);
  // An empty field never shows the popup, even while the list itself counts as open.
  const isOpen = text !== '' && (list.isOpen || isBesideField);
  // Returns the focus to the text field, which resets `isBesideField`, and therefore opens the
  // list explicitly. Otherwise the popup could close after the choice of a category.
  function choose(type: string) {
    setCategory(type);
    boxRef.current?.querySelector('input')?.focus();
    list.open();
  }
  const { popup } = usePopup(boxRef, { isOpen, hasAnchorWidth: true });
  const purpose = t('vyx.admin.MainHeader.SearchBarPlaceholder');
  // On phones, the field has room for a single word.
  const isNarrow = useIsPhoneLayout();

  return (
    <ClickOutside onClickOutside={clear}>
      <search
        className="SearchBar"
        onFocus={({ target }) => setIsBesideField(target.tagName !== 'INPUT')}
        onBlur={({ relatedTarget, currentTarget }) =>
          !currentTarget.contains(relatedTarget) && setIsBesideField(false)
        }
      >
        <div ref={boxRef} className="SearchBar__searchInputs">
          <input
            type="text"
            {...list.fieldProps({
              name: 'searchbar',
              placeholder: isNarrow ? t('vyx.all.input.search') : purpose,
              'aria-label': purpose,
              // Loads only if nothing was ever requested. Later visits to the field reuse `found`,
              // and a failure is repeated by typing or by the retry button.
              onFocus: () => !found && load(),
            })}
          />
          <div className="SearchBar--searchIcon">
            {text ? (
              <IconClickable icon="times" customClassName="SearchHeader__clearButton" onClick={clear} />
            ) : (
              <Icon name="search" className="SearchHeader__search-left-icon" />
            )}
          </div>
        </div>
        {/* biome-ignore lint/a11y/noStaticElementInteractions: the focus stays in the field, or the list would close */}
        <div
          {...popup}
          className="Popup SearchBar__dataResult"
          onMouseDown={(event) => event.preventDefault()}
        >
          <div className="SearchBar__categories">
            {CATEGORIES.map(({ type, label }) => (
              <button
                key={type}
                type="button"
                className={classNames(
                  'SearchBar__category',
                  category === type && 'SearchBar__category--selected',
                )}
                aria-pressed={category === type}
                onClick={() => choose(type)}
              >
                {t(label)}
              </button>
            ))}
          </div>
          <div {...list.listProps({ 'aria-label': purpose })}>
            {groups.map(({ title, items }) => (
              // biome-ignore lint/a11y/useSemanticElements: a group of options
              <div key={title} role="group" aria-label={title}>
                <div className="SearchBar__categoryTitle" aria-hidden>
                  {title}
                </div>
                {items.map((item) => {
                  // The position counts across all groups: if the first group shows 30 items, the
                  // first item of the second has index 30. `indexOf` finds it because `options`
                  // holds the same objects as the groups.
                  const index = options.indexOf(item);
                  return (
                    <div
                      key={`${item.entity_type_id} ${item.route_navigation} ${item.name}`}
                      {...list.optionProps({ item, index })}
                      className={classNames(
                        'SearchBar__dataItem Popup__entry',
                        index === list.highlightedIndex && 'Popup__entry--active',
                      )}
                    >
                      <div className="SearchBarCard">
                        <div className="SearchBarCard--title">{shorten(item.name, LONGEST)}</div>
                        <div className="SearchBarCard--description">
                          {shorten(item.description ?? '', LONGEST)}
                        </div>
                      </div>
                    </div>
                  );
                })}
              </div>
            ))}
          </div>
          {found?.status === 'loading' && <Spinner />}
          {found?.status === 'loaded' && !options.length && (
            <p className="SearchBar__dataItemNotFound" role="status">
              {t('vyx.admin.SearchBar.DataItemNotFound')}
            </p>
          )}
          {found?.status === 'failed' && (
            <div className="SearchBar__dataItemNotFound" role="alert">
              <TryAgain text={t('vyx.ui.loadfailed')} error={found.error} onRetry={() => load()} />
            </div>
          )}
        </div>
      </search>
    </ClickOutside>
  );
}
