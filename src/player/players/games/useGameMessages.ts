import { type RefObject, useEffect, useEffectEvent } from 'react';
import { readAddress } from '~/core/addresses';
import { Messenger } from '~/core/messenger';

type Reply = [message: string, param: unknown];

/** What is done with each message of a game, and what is answered to it. */
export type GameMessages = Record<string, (param: never) => Reply | undefined>;

/** Talks with the game in a frame, and with no other page. */
export function useGameMessages(
  frame: RefObject<HTMLIFrameElement | null>,
  address: string,
  messages: GameMessages,
  onMessage: (message: string) => void,
) {
  const names = Object.keys(messages).join();
  const origin = readAddress(address)?.origin ?? '';
  const answerTo = useEffectEvent((name: string, param: unknown) => {
    onMessage(name);
    return messages[name]?.(param as never);
  });

  useEffect(() => {
    const messenger = new Messenger([origin], () => frame.current?.contentWindow);
    for (const name of names.split(','))
      messenger.addOnReceiveMessage(name, (param, sender) => {
        const reply = answerTo(name, param);
        if (reply) messenger.sendMessage(...reply, sender);
      });
    messenger.init();
    return () => messenger.remove();
  }, [frame, origin, names]);
}
