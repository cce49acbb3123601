import { Mutex } from 'es-toolkit';

/** Returns a function that runs actions one after the other. A failed action does not stop later ones. */
export function oneByOne() {
  const turn = new Mutex();
  return async <Outcome>(act: () => Promise<Outcome>): Promise<Outcome> => {
    await turn.acquire();
    try {
      return await act();
    } finally {
      turn.release();
    }
  };
}
