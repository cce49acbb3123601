import { type ComponentType, lazy, type ReactNode, useEffect, useState } from 'react';
import { isOnline } from '~/core/device/platform';
import { afterPause } from '~/core/loads/afterPause';
import { LoadFailure } from './LoadFailure';
import { untilArrived } from './pageFiles';

interface LazyOptions {
  /** a part that the page can do without: nothing stands in its place while its file cannot be had */
  isOptional?: boolean;
}

export interface Meanwhile {
  /** stands in the place of a screen while its file is on its way; a part leaves that to the boundary around it */
  meanwhile?: ReactNode;
}

/**
 * A screen that is fetched when it is first shown, or earlier by its `preload`. One that is there by then shows at
 * once, and so does one that says what stands there `meanwhile`: without the moment of waiting that React gives every
 * lazy component. When its file cannot be had, its place says so, the rest of the page stays, and the screen opens as
 * soon as the file arrives.
 */
export function lazyScreen<Name extends string, Props extends object>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name: Name,
  { isOptional = false }: LazyOptions = {},
) {
  let ready: ComponentType<Props> | undefined;
  const fetchScreen = async () => {
    ready ??= (await untilArrived(load()))[name];
  };
  /** Showing the screen tells of a failure. */
  const preload = () => fetchScreen().catch((error: unknown) => console.warn(error));

  // biome-ignore lint/correctness/noComponentHookFactories: tables make each of their screens once
  function Arriving(props: Props & Meanwhile) {
    // A part has been fetched once before it comes here.
    const [tries, setTries] = useState(props.meanwhile === undefined ? 1 : 0);
    const isMissing = !ready;
    useEffect(() => {
      if (!isMissing) return;
      let isShown = true;
      const tryIt = () => isShown && preload().then(() => isShown && setTries(tries + 1));
      if (tries === 0) tryIt();
      else afterPause(tries - 1, tryIt);
      return () => {
        isShown = false;
      };
    }, [isMissing, tries]);
    const Arrived = ready;
    if (Arrived) return <Arrived {...props} />;
    if (tries === 0) return props.meanwhile;
    return isOptional ? null : <LoadFailure isAwaited={!isOnline()} />;
  }
  const Later = lazy(() => preload().then(() => ({ default: Arriving }))) as unknown as typeof Arriving;

  // biome-ignore lint/correctness/noComponentHookFactories: tables make each of their screens once
  function Screen(props: Props & Meanwhile) {
    // One of them for as long as it is shown: changing over would start the screen anew.
    const [Chosen] = useState(() => ready ?? (props.meanwhile === undefined ? Later : Arriving));
    return <Chosen {...props} />;
  }
  return Object.assign(Screen, { preload });
}
