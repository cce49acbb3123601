import { parseJsonParam } from '~/core/addresses/addresses';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { logFailure } from '~/core/log';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';

/** A game that companies fill with their own questions. */
export interface MinigameRecord {
  minigame_id: string;
  /** name of the game */
  description: string;
  /** JSON schema and start values of the parameters; some are URL-encoded */
  json_schema: string;
  json_data: string;
  /** address of the game's page; empty if there is none */
  file: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    minigames: ListBody<MinigameRecord>;
  }
}

export const loadMinigames = defineLoad({
  entity: 'minigames',
  request: (customerId: string) => ({
    url: `/${customerId}/minigames`,
    params: { skip: 0, take: MAX_TAKE },
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

export const selectMinigame = (state: StoreState, id: unknown) =>
  selectResults(state, 'minigames').find(({ minigame_id }) => minigame_id === id);

/** Parses plain or encoded JSON; returns an empty object if that fails. */
export function readJson<Value extends object>(text: string | null | undefined): Partial<Value> {
  try {
    return text?.trimStart().startsWith('{') ? JSON.parse(text) : parseJsonParam<Value>(text);
  } catch (error) {
    logFailure(error);
    return {};
  }
}

export const thumbOf = ({ minigame_id, description }: MinigameRecord) => ({
  value: minigame_id,
  label: description,
  url: storedFileAddress(`_system/minigames/${minigame_id}`, 'thumb.jpg'),
});
