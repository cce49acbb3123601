import { type RefObject, useCallback, useEffectEvent, useLayoutEffect, useMemo } from 'react';
import { readAddress } from '../addresses/addresses';
import { Messenger } from './messenger';

type Reply = [message: string, param: unknown];

/** For each message, a function that handles it and may return a reply. */
export type FrameMessages = Record<string, (param: never) => Reply | undefined>;

/** Exchanges messages with the page in one frame. Returns a function that sends further messages. */
export function useFrameMessages(
  frame: RefObject<HTMLIFrameElement | null>,
  address: string,
  messages: FrameMessages,
  onMessage?: (message: string) => void,
) {
  const names = Object.keys(messages).join();
  const origin = readAddress(address)?.origin ?? '';
  const messenger = useMemo(
    () => new Messenger([origin], () => frame.current?.contentWindow),
    [frame, origin],
  );
  const answerTo = useEffectEvent((name: string, param: unknown) => {
    onMessage?.(name);
    return messages[name]?.(param as never);
  });

  // A layout effect, because a frame that is in the page may already send messages.
  useLayoutEffect(() => {
    for (const name of names.split(','))
      messenger.addOnReceiveMessage(name, (param, sender) => {
        const reply = answerTo(name, param);
        if (reply) messenger.sendMessage(...reply, sender);
      });
    messenger.init();
    return () => messenger.remove();
  }, [messenger, names]);

  return useCallback(
    (message: string, param: unknown) => {
      const page = frame.current?.contentWindow;
      if (page && origin) messenger.sendMessage(message, param, { window: page, origin });
    },
    [frame, messenger, origin],
  );
}
