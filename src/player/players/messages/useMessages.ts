import { useEffect, useState } from 'react';
import { isOnline } from '~/core/device/platform';
import { selectIdentity } from '~/core/store/auth';
import { clearEntity } from '~/core/store/entities';
import { selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { MessageKind } from './messageKinds';
import { loadMessages, selectMessages } from './messages';

type Id = string | number;

/** Loads a learner's messages in a module, and the rules for writing such messages. */
export function useMessages(kind: MessageKind, place: { attemptId: Id; roundId: Id }) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const messages = useAppSelector(selectMessages[kind.entity]);
  const [isLoading, setIsLoading] = useState(true);
  const error = useAppSelector((state) =>
    [kind.entity, kind.rules].map((name) => selectServiceError(state, name)).find(({ message }) => message),
  );

  /**
   * Reloads the messages without clearing them first, so that the old ones stay visible while the new ones
   * load.
   */
  const reload = () =>
    Promise.all([
      dispatch(loadMessages(kind, customerId, place.attemptId)),
      dispatch(kind.loadRules(customerId, place)),
    ]);
  async function load() {
    setIsLoading(true);
    await reload();
    setIsLoading(false);
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: another module is another player
  useEffect(() => {
    load();
    return () => {
      dispatch(clearEntity(kind.entity));
      dispatch(clearEntity(kind.rules));
    };
  }, [dispatch]);

  const isMissing = error !== undefined || (!messages.length && !isOnline());
  return { messages, isLoading, isMissing, error, load, reload };
}
