import { type ComponentType, lazy, useEffect, useState } from 'react';
import { afterPause } from '~/core/loads/afterPause';
import { isOnline } from '~/core/platform';
import { LoadFailure } from './LoadFailure';

interface LazyOptions {
  /** a part that the page can do without: nothing stands in its place while its file cannot be had */
  isOptional?: boolean;
}

/**
 * A screen that is fetched when it is first shown, or earlier by its `preload`. One that is there by then shows at
 * once, without the moment of waiting that React gives every lazy component. When its file cannot be had, its place
 * says so, the rest of the page stays, and the screen opens as soon as the file arrives.
 */
export function lazyScreen<Name extends string, Props extends object>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name: Name,
  { isOptional = false }: LazyOptions = {},
) {
  let ready: ComponentType<Props> | undefined;
  const fetchScreen = async () => {
    ready ??= (await load())[name];
  };
  /** Showing the screen tells of a failure. */
  const preload = () => fetchScreen().catch((error: unknown) => console.warn(error));

  // biome-ignore lint/correctness/noComponentHookFactories: tables make each of their screens once
  function Arriving(props: Props) {
    const [tries, setTries] = useState(0);
    const isMissing = !ready;
    useEffect(() => {
      if (!isMissing) return;
      let isShown = true;
      afterPause(tries, () => isShown && preload().then(() => isShown && setTries(tries + 1)));
      return () => {
        isShown = false;
      };
    }, [isMissing, tries]);
    const Arrived = ready;
    if (Arrived) return <Arrived {...props} />;
    return isOptional ? null : <LoadFailure isAwaited={!isOnline()} />;
  }
  const Later = lazy(() => preload().then(() => ({ default: Arriving }))) as unknown as ComponentType<Props>;

  // biome-ignore lint/correctness/noComponentHookFactories: tables make each of their screens once
  function Screen(props: Props) {
    // One of the two for as long as it is shown: changing over would start the screen anew.
    const [Chosen] = useState(() => ready ?? Later);
    return <Chosen {...props} />;
  }
  return Object.assign(Screen, { preload });
}
