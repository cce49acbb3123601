/*
 * Takes search words and shows the pictures or films found for them, one kind at a time. Beginning
 * a search stores the trimmed words with a higher turn, and the turn is part of the key of each
 * `FoundMedia`, so a new search starts both kinds with fresh state. Both stay mounted while people
 * switch between them, which keeps what was found, and a kind that was never shown hasn't searched
 * yet.
 */
import { type KeyboardEvent, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { ButtonGroup } from '~/shell/ui/ButtonGroup';
import { InputText } from '~/shell/ui/InputText';
import { FoundMedia } from './FoundMedia';
import './MediaLibraryZenu.css';
import { WEB_MEDIA, type WebMediaKind } from './webMedia';

/**
 * Counted without spaces at the ends: " ab " is too short, "abc" is enough.
 */
const SHORTEST_TERM = 3;
/**
 * The order of the keys in `WEB_MEDIA` is that of the buttons. `activeButton` counts from 1, so
 * 'image' gives 1 and 'video' gives 2.
 */
const KINDS = Object.keys(WEB_MEDIA) as WebMediaKind[];

export interface MediaLibraryZenuProps {
  /** addresses that are in use already: they are not offered again */
  chosen: string[];
  onChoose: (kind: WebMediaKind, url: string) => void;
}

/** Has the assistant look for pictures and films on the web. */
export function MediaLibraryZenu({ chosen, onChoose }: MediaLibraryZenuProps) {
  const t = useTranslate();
  const [text, setText] = useState('');
  const [kind, setKind] = useState<WebMediaKind>('image');
  /** each search is a new one, also for the same words */
  const [search, setSearch] = useState({ turn: 0, term: '' });
  // What is typed now. Results and heading use `search.term` instead, so typing doesn't disturb
  // them.
  const term = text.trim();
  const canSearch = term.length >= SHORTEST_TERM;

  // For the same words the key still changes, such as from "image 1" to "image 2".
  const begin = () => setSearch(({ turn }) => ({ turn: turn + 1, term }));
  function handleKey(event: KeyboardEvent) {
    // A held key would begin a search at each repeat, and while text is being composed, Enter only
    // accepts the composed characters.
    if (event.key !== 'Enter' || event.repeat || event.nativeEvent.isComposing) return;
    // Key events of the button bubble up to here too. Enter already clicks a button, so without
    // this check it would begin two searches.
    if (event.target instanceof HTMLInputElement && canSearch) begin();
  }
  return (
    <div className="MediaLibraryZenu">
      <search className="MediaLibraryZenu__search" onKeyDown={handleKey}>
        <InputText
          type="search"
          size="medium"
          ariaLabel={t('vyx.admin.MediaLibraryZenu.SearchFor')}
          placeholder={t('vyx.admin.MediaLibraryZenu.SearchFor')}
          value={text}
          onChange={({ target }) => setText(target.value)}
        />
        <Button icon="magic" size="2" disabled={!canSearch} clickHandler={begin}>
          {t('vyx.admin.MediaLibraryZenu.Search')}
        </Button>
      </search>
      {search.turn > 0 && (
        <section className="RobotMain" aria-label={search.term}>
          <div className="RobotMain__top">
            <h2 className="RobotMain__search">{search.term}</h2>
            <div className="RobotMain__buttonGroup">
              <ButtonGroup activeButton={KINDS.indexOf(kind) + 1}>
                {KINDS.map((one) => (
                  <Button key={one} clickHandler={() => setKind(one)}>
                    {t(WEB_MEDIA[one].label)}
                  </Button>
                ))}
              </ButtonGroup>
            </div>
          </div>
          {KINDS.map((one) => (
            <FoundMedia
              key={`${one} ${search.turn}`}
              kind={one}
              term={search.term}
              isShown={one === kind}
              chosen={chosen}
              onChoose={(url) => onChoose(one, url)}
            />
          ))}
        </section>
      )}
    </div>
  );
}
