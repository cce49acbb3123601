/*
 * Shows the fields for the parameters of the game chosen in the form, or a warning as long as no
 * game is found. The fields come from the game's JSON schema, and their values live together under
 * `game` in the surrounding form. The language menu and the reset button write to that same place,
 * so they need the form context as much as the fields do.
 */
import { useMemo, useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { EN_US, ES_ES, PT_BR } from '~/core/translation/languages';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { DropdownContent } from '~/shell/ui/dialogs/DropdownContent';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { FormEngineElement } from '../../../kit/form/FormEngineElement';
import type { ActivityValues } from '../../activityValues';
import './ActivityFormMinigameParams.css';
import { elementsOf } from './gameSchema';
import { defaultsOf, labelsIn, STARTS, schemaOf, selectLanguage } from './gameValues';
import type { MinigameRecord } from './minigames';
import { useChosenGame } from './useChosenGame';

const BLOCK = 'ActivityFormMinigameParams';
/**
 * The ids are the keys under which a game's `labelsLanguage` may hold its texts, and the names are
 * translation keys.
 */
const LANGUAGES = [
  { id: PT_BR, name: 'vyx.admin.ActivityFormMinigame.Portuguese' },
  { id: EN_US, name: 'vyx.admin.ActivityFormMinigame.English' },
  { id: ES_ES, name: 'vyx.admin.ActivityFormMinigame.Spanish' },
];

/** The fields of the chosen game: its questions, texts and settings. */
export function ActivityFormMinigameParams() {
  const t = useTranslate();
  const game = useChosenGame();
  return (
    <div className={BLOCK}>
      {game ? (
        <GameFields key={game.minigame_id} game={game} />
      ) : (
        <MessageAlert type="warning">
          {t('vyx.admin.ActivityFormMinigame.ActivityFormMinigameParamsMessage')}
        </MessageAlert>
      )}
    </div>
  );
}

/**
 * The parent uses the game's id as key, so another game mounts this anew and the language starts
 * again from the user's own.
 */
function GameFields({ game }: { game: MinigameRecord }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { setValue } = useFormContext<ActivityValues>();
  // Falls back to Portuguese for a user without a language. If the user's language isn't in
  // LANGUAGES, no button in the menu is marked as pressed.
  const ownLanguage = useAppSelector(selectLanguage);
  /**
   * Each choice of a language makes a new object, which closes the list of languages even if people choose
   * the same language again.
   */
  const [chosen, setChosen] = useState({ language: ownLanguage });
  const { language } = chosen;
  // Depends on the game alone, so typing or another language doesn't build the elements again.
  const elements = useMemo(() => elementsOf(schemaOf(game), STARTS), [game]);

  /** Changes the language of the game's own texts, but not of people's questions and words. */
  function speak({ id, name }: (typeof LANGUAGES)[number]) {
    setChosen({ language: id });
    // Replaces all labels, so texts that people have edited there are lost. A game without labels
    // for this language gets its default ones.
    setValue('game.labels', labelsIn(game, id));
    dispatch(addNotificationSuccess(`${t('vyx.admin.ActivityFormMinigame.LanguageChanged')} ${t(name)}`));
  }
  const reset = () =>
    dispatch(
      showAlert({
        message: t('vyx.admin.ActivityFormMinigame.ResetQuestion'),
        // Runs only after people confirm, and replaces the whole of `game`, questions included. It
        // uses the language chosen in the menu, which may differ from the user's own.
        onConfirm: () => setValue('game', defaultsOf(game, language)),
      }),
    );

  return (
    <>
      <div className={`${BLOCK}__header`}>
        <DropdownContent
          alignRight
          value={chosen}
          button={
            <Button look="outlined" size="small">
              {t('vyx.admin.ActivityFormMinigame.Language')}
            </Button>
          }
        >
          <ul className={`${BLOCK}__languages`}>
            {LANGUAGES.map((one) => (
              <li key={one.id}>
                <button
                  type="button"
                  className="text-noselect pointer"
                  aria-pressed={one.id === language}
                  onClick={() => speak(one)}
                >
                  {t(one.name)}
                </button>
              </li>
            ))}
          </ul>
        </DropdownContent>
        <Button look="outlined" size="small" clickHandler={reset}>
          {t('vyx.admin.ActivityFormMinigame.Reset')}
        </Button>
      </div>
      <div id="jsonform" className={`${BLOCK}__forms FormEngine__fields`}>
        {elements.map((element, place) => (
          <FormEngineElement key={'name' in element ? element.name : place} element={element} within="game" />
        ))}
      </div>
    </>
  );
}
