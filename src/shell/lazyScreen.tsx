import { type ComponentType, lazy, useState } from 'react';

/**
 * A screen that is fetched when it is first shown, or earlier by its `preload`. One that is there by then shows at
 * once, without the moment of waiting that React gives every lazy component.
 */
export function lazyScreen<Name extends string, Props extends object>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name: Name,
) {
  let ready: ComponentType<Props> | undefined;
  const fetchScreen = async () => {
    ready = (await load())[name];
    return { default: ready };
  };
  const Later = lazy(fetchScreen) as unknown as ComponentType<Props>;

  // biome-ignore lint/correctness/noComponentHookFactories: tables make each of their screens once
  function Screen(props: Props) {
    // One of the two for as long as it is shown: changing over would start the screen anew.
    const [Chosen] = useState(() => ready ?? Later);
    return <Chosen {...props} />;
  }
  // Showing the screen tells of a failure.
  return Object.assign(Screen, { preload: () => fetchScreen().then(undefined, () => undefined) });
}
