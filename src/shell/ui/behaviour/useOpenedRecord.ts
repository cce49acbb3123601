import { useLocation } from 'react-router';

type Id = string | number;

/** Id of the record whose editor was opened last, and the key of its list's history entry. */
let opened: { entry: string; id: Id } | undefined;

/** Tells a list which record people opened, when they come back from its editor. */
export function useOpenedRecord() {
  const { key: entry } = useLocation();
  return {
    openedId: opened?.entry === entry ? opened.id : undefined,
    noteOpened: (id: Id) => {
      opened = { entry, id };
    },
  };
}
