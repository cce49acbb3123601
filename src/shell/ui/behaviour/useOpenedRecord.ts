import { useLocation } from 'react-router';

type Id = string | number;

/**
 * Id of the list entry whose editor was opened last. `entry` is the list's place in the browser's history.
 */
let opened: { entry: string; id: Id } | undefined;

/** Tells a list which of its entries people had opened, when they come back from the editor. */
export function useOpenedRecord() {
  const { key: entry } = useLocation();
  return {
    openedId: opened?.entry === entry ? opened.id : undefined,
    noteOpened: (id: Id) => {
      opened = { entry, id };
    },
  };
}
