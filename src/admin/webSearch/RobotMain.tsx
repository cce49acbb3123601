import { type KeyboardEvent, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { InputText } from '~/shell/ui/inputs/InputText';
import { FoundOnWeb } from './FoundOnWeb';
import './RobotMain.css';
import { ROBOT_TABS, type RobotTab } from './robotTabs';

interface RobotMainProps<Tab extends RobotTab> {
  /** tabs to offer; all of them if left out */
  tabs?: Tab[];
  /** results that people have chosen before, which are left out */
  chosen: string[];
  onChoose: (tab: Tab, value: string) => void;
  /** label of the search field, which replaces the title above it */
  placeholder?: string;
  /** label of the search button */
  button?: string;
  shortestTerm?: number;
}

/** Searches the web for texts, pages, pictures and videos that people can use in a form. */
export function RobotMain<Tab extends RobotTab>(props: RobotMainProps<Tab>) {
  const { chosen, onChoose, placeholder, shortestTerm = 1 } = props;
  const t = useTranslate();
  const { tabs = Object.keys(ROBOT_TABS) as Tab[], button = t('vyx.admin.MediaLibraryZenu.Ask') } = props;
  const title = t('vyx.admin.MediaLibraryZenu.AskAnything');
  const [text, setText] = useState('');
  const [active, setActive] = useState(tabs[0]);
  /** `turn` counts the searches, so that searching for the same words again sends a new request */
  const [search, setSearch] = useState({ turn: 0, term: '' });
  const term = text.trim();
  const canSearch = term.length >= shortestTerm;

  const begin = () => setSearch(({ turn }) => ({ turn: turn + 1, term }));
  function handleKey(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.repeat || event.nativeEvent.isComposing) return;
    if (event.target instanceof HTMLInputElement && canSearch) begin();
  }
  return (
    <div className="RobotMain">
      {!placeholder && (
        <p className={search.turn > 0 ? 'RobotMain__title' : 'RobotMain__nosubject'}>{title}</p>
      )}
      <search className="RobotMain__field" onKeyDown={handleKey}>
        <InputText
          type="search"
          size="medium"
          ariaLabel={placeholder ?? title}
          placeholder={placeholder}
          value={text}
          onChange={({ target }) => setText(target.value)}
        />
        <Button icon="magic" size="small" disabled={!canSearch} clickHandler={begin}>
          {button}
        </Button>
      </search>
      {search.turn > 0 && active && (
        <section className="RobotMain__found" aria-label={search.term}>
          <div className="RobotMain__top">
            <h2 className="RobotMain__search">{search.term}</h2>
            {tabs.length > 1 && (
              <div className="RobotMain__buttonGroup">
                <ButtonGroup activeButton={tabs.indexOf(active) + 1}>
                  {tabs.map((tab) => (
                    <Button key={tab} clickHandler={() => setActive(tab)}>
                      {t(ROBOT_TABS[tab].label)}
                    </Button>
                  ))}
                </ButtonGroup>
              </div>
            )}
          </div>
          <FoundOnWeb
            key={search.turn}
            tab={active}
            term={search.term}
            chosen={chosen}
            onChoose={(value) => onChoose(active, value)}
          />
        </section>
      )}
    </div>
  );
}
