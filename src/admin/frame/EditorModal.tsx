import { Suspense, useEffect, useMemo } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { removeRedirectTo } from '~/core/session/redirectTo';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import {
  clearPersistedEditorTabs,
  resetActiveEditor,
  setActiveEditor,
  setListFilters,
} from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { HeldNavigation } from '~/shell/leaving/HeldNavigation';
import type { OpenWork } from '~/shell/leaving/heldWork';
import { passWork } from '~/shell/leaving/heldWork';
import { LoadErrorBoundary } from '~/shell/loading/LoadErrorBoundary';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Spinner } from '~/shell/ui/display/Spinner';
import { EditorHostContext } from '../kit/host/editorHost';
import { type EditorScreen, screens } from '../screens';
import { AdminTour } from '../tour/AdminTour';
import { useFreshStart } from './useFreshStart';
import { useLeaving } from './useLeaving';
import { useOpenForms } from './useOpenForms';

const SCREENS = Object.fromEntries(
  (Object.entries(screens) as [EditorCommand, EditorScreen][]).map(([command, { load }]) => [
    command,
    lazyScreen(load, 'default'),
  ]),
);

/** Screens that don't cover the whole page, so that people see what they change there. */
const WINDOWED: EditorCommand[] = ['label/edit', 'instancev2/edit', 'instance/manageColors/edit'];

/**
 * Tells the store which screen is open. When the administration closes, forgets the open tabs and the filters
 * of lists.
 */
function useSharedMemory(command: EditorCommand) {
  const dispatch = useAppDispatch();
  useEffect(() => void dispatch(setActiveEditor(command)), [dispatch, command]);
  useEffect(
    () => () => {
      dispatch(resetActiveEditor());
      dispatch(clearPersistedEditorTabs());
      dispatch(setListFilters());
      removeRedirectTo();
    },
    [dispatch],
  );
}

/** The frame of every administration screen, over the page that it was opened from. */
export function EditorModal({ command }: { command: EditorCommand }) {
  const t = useTranslate();
  const location = useLocation();
  const { search } = location;
  const action = getQuerystringByKey(location, 'storeItemAction') ?? '';
  const frameRef = useFreshStart(command + action);
  const { openForm, openWork, blockConfirm, submit, hasForm, canConfirm, ...work } = useOpenForms();
  const { settle, close, goBack, openInstead } = useLeaving(work);
  const host = useMemo(
    () => ({
      openForm,
      openWork(work: OpenWork) {
        const end = openWork(work);
        return () => {
          end();
          settle();
        };
      },
      blockConfirm,
      close,
      goBack,
      openInstead,
    }),
    [openForm, openWork, blockConfirm, settle, close, goBack, openInstead],
  );
  useSharedMemory(command);

  const listRoute = useAppSelector((state) => state.ui.listFiltersRoute);
  // From a filtered list, Back closes the administration, because earlier history entries only hold the same
  // list with other filters.
  const isFilteredList = listRoute === command;
  const Screen = SCREENS[command];
  return (
    <div ref={frameRef} className="EditorModal">
      {/* HeldNavigation asks before a link drops unsaved work. HeldNavigation surrounds the whole dialog,
          because administrators who edit texts in place leave the screen by a click on the text of Cancel or
          Confirm. */}
      <HeldNavigation pass={passWork}>
        <Modal
          title={t(screens[command]?.titles?.[action] ?? screens[command]?.title ?? '')}
          customClass={`Modal__${command.replaceAll('/', '-')}`}
          fullscreen={!WINDOWED.includes(command)}
          breadcrumb={[{ label: t('vyx.admin.Back'), onClick: isFilteredList ? close : goBack }]}
          onClickOutside={command === 'instance/manageColors/edit' ? goBack : close}
          onConfirm={hasForm ? submit : undefined}
          canConfirm={canConfirm}
          hasAddress
        >
          <EditorHostContext value={host}>
            <LoadErrorBoundary visit={search}>
              <Suspense fallback={<Spinner />}>
                {Screen && <Screen key={command} meanwhile={<Spinner />} />}
                <AdminTour place={command} />
              </Suspense>
            </LoadErrorBoundary>
          </EditorHostContext>
        </Modal>
      </HeldNavigation>
    </div>
  );
}
