import { useLocation } from 'react-router';

type Id = string | number;

/** The record whose editor was opened last, and the entry of the history in which its list stands. */
let opened: { entry: string; id: Id } | undefined;

/** Lets a list know, when people come back to it, which record they had opened. */
export function useOpenedRecord() {
  const { key: entry } = useLocation();
  return {
    openedId: opened?.entry === entry ? opened.id : undefined,
    noteOpened: (id: Id) => {
      opened = { entry, id };
    },
  };
}
