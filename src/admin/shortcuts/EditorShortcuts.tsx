/*
 * Draws the buttons that `shortcutRows` describes for one place. `shortcutsOf` picks the kinds to
 * show from the store and the facts of the page, and each kind becomes a button that takes its
 * look from `BUTTONS` and its name from the row or the screen. A press hands the kind to the
 * function from `useShortcut`, which finds the same row again and opens the screen.
 */
import { shallowEqual } from 'react-redux';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { EditorShortcutProps } from '~/shell/EditorShortcut';
import { Icon } from '~/shell/ui/display/Icon';
import { useWholeName } from '~/shell/ui/display/PartName';
import { screens } from '../screens';
import { screenInUse } from '../screensV2';
import { AlertOnboarding } from '../tour/AlertOnboarding';
import './EditorShortcut.css';
import { type ShortcutKind, shortcutRows, shortcutsOf } from './shortcutRows';
import { useShortcut } from './useShortcut';

/**
 * `id` is the ending of the button's own id: in the row with the id `step1_Training`, the button
 * for adding becomes `step1_Training-plus`. Buttons of rows without an id have none.
 */
const BUTTONS: Record<ShortcutKind, { icon: string; id: string }> = {
  edit: { icon: 'pencil', id: 'pen' },
  add: { icon: 'custom-plus', id: 'plus' },
  list: { icon: 'custom-list', id: 'list' },
};

/**
 * Round buttons on a learner's page, such as those beside a track for editing that track. Only administrators
 * see them.
 */
export function EditorShortcuts(props: EditorShortcutProps) {
  const { place, facts } = props;
  // `shortcutsOf` returns a new array on each call. `shallowEqual` compares the entries, so a
  // change elsewhere in the store doesn't render the buttons again.
  const kinds = useAppSelector((state) => shortcutsOf(state, place, facts), shallowEqual);
  const open = useShortcut(props);
  // Only the part before the colon goes into the class, so `menu:blog` and `menu:track` both get
  // `EditorShortcut--menu`.
  return (
    <div className={`EditorShortcut EditorShortcut--${place.split(':')[0]}`}>
      {kinds.map((kind) => (
        <EditorShortcutButton key={kind} place={place} kind={kind} onClick={() => open(kind)} />
      ))}
    </div>
  );
}

interface EditorShortcutButtonProps {
  place: EditorShortcutProps['place'];
  kind: ShortcutKind;
  onClick: () => void;
}

function EditorShortcutButton({ place, kind, onClick }: EditorShortcutButtonProps) {
  const t = useTranslate();
  const row = shortcutRows[place];
  const { command, name: ownName } = row?.[kind] ?? {};
  // The title is that of the screen in use for the command, which needn't have the command's own
  // id. The row's own name goes before it.
  const title = useAppSelector((state) => command && screens[screenInUse(state, command)]?.title);
  const name = t(ownName ?? title ?? '');
  const wholeName = useWholeName(name);
  const { icon, id } = BUTTONS[kind];
  return (
    <AlertOnboarding leadsTo={command} position="top-left" className="divAlertOnboarding">
      <button
        type="button"
        id={row?.id && `${row.id}-${id}`}
        className="EditorShortcutButton"
        title={name}
        aria-label={wholeName}
        onClick={onClick}
      >
        <Icon name={icon} />
      </button>
    </AlertOnboarding>
  );
}
