import { type ComponentType, lazy, type ReactNode, useEffect, useState } from 'react';
import { isOnline } from '~/core/device/platform';
import { afterPause } from '~/core/requests/afterPause';
import { LoadFailure } from './LoadFailure';
import { untilArrived } from './pageFiles';

interface LazyOptions {
  /** shows nothing, instead of an error message, if the file can't be loaded */
  isOptional?: boolean;
}

export interface Meanwhile {
  /** shown while the screen's file loads; without it the surrounding `Suspense` shows its fallback */
  meanwhile?: ReactNode;
}

/**
 * A component whose file loads when the component is first shown, or earlier by `preload`. Unlike React's
 * `lazy`, it shows a loaded component at once, and requests a failed file again later.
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
  /** Errors are only logged here: the component shows a message when it is rendered. */
  const preload = () => fetchScreen().catch((error: unknown) => console.warn(error));

  // biome-ignore lint/correctness/noComponentHookFactories: tables make each of their screens once
  function Arriving(props: Props & Meanwhile) {
    // Number of times that the screen's file was requested. Without `meanwhile`, `Later` has requested the
    // file once before React renders this component.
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
    // The component is chosen only once, because another one would reset the screen's state.
    const [Chosen] = useState(() => ready ?? (props.meanwhile === undefined ? Later : Arriving));
    return <Chosen {...props} />;
  }
  return Object.assign(Screen, { preload });
}
