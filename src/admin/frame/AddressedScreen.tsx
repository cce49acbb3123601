import { useEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { mayOpenScreen } from '../rights';
import { EditorModal } from './EditorModal';

/** Opens the screen that the address names, or says that this administrator may not open it. */
export function AddressedScreen({ command }: { command: EditorCommand }) {
  const mayOpen = useAppSelector((state) => mayOpenScreen(state, command));
  return mayOpen ? <EditorModal command={command} /> : <Refusal />;
}

function Refusal() {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once for each address
  useEffect(() => {
    dispatch(translateAsync('vyx.admin.editorModal.NotificationError')).then((text) =>
      dispatch(addNotificationError(text)),
    );
    navigate(pathname, { replace: true });
  }, [search]);
  return null;
}
