/*
 * Holds what the upload activity needs from the service and from the activity itself: the files
 * handed in by others and the extensions it takes. Loading, clearing and selecting share one store
 * entity, and the selector names no activity, so it returns whatever that entity holds at the
 * moment.
 */
import { createSelector } from '@reduxjs/toolkit';
import { webServiceRequest } from '~/core/http/httpClients';
import { asList, type OneOrMany } from '~/core/legacy';
import { defineLoad } from '~/core/requests/defineLoad';
import type { RoundActivity } from '~/core/round/payload';
import { clearEntity, selectEntity } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

interface UploadedFileEntry {
  name: string;
  avatar?: string;
  userfile: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    /**
     * Each level may be missing, and a single file may come as an object instead of a list.
     */
    activityUploadFiles: { ROOT?: { FILES?: { FILE?: OneOrMany<UploadedFileEntry> } } };
  }
}

interface UploadPlace {
  customerId: string;
  userId: string | number;
  competitionId: string;
  roundId?: string;
  activityId: string;
}

/** Loads the first files that colleagues have handed in for an activity. */
export const loadFileActivityUpload = defineLoad({
  entity: 'activityUploadFiles',
  // The fields of the place become query parameters under their own names. The answer's keys stay
  // as sent, because the selector reads them in capitals.
  request: (place: UploadPlace, take: number) => ({
    url: '/GetUploadedFiles.aspx',
    params: { ...place, skip: 1, take, returnFormat: 'json' },
    service: webServiceRequest,
    shouldCamelizeKeys: false,
    disableErrorMessage: true,
  }),
});

export const clearFileActivityUpload = () => clearEntity('activityUploadFiles');

/**
 * The result is kept until FILE itself changes, so readers get the same array again and do not
 * render for nothing.
 */
export const selectActivityUploadFiles = createSelector(
  [(state: StoreState) => selectEntity(state, 'activityUploadFiles').ROOT?.FILES?.FILE],
  (files) => asList(files),
);

/** File extensions that an activity accepts, without dots. Empty if it accepts every file. */
export const acceptedExtensions = ({ CATEGORIES }: Pick<RoundActivity, 'CATEGORIES'>): string[] =>
  asList(CATEGORIES?.CATEGORY)
    .flatMap(({ EXTENSIONS }) => asList(EXTENSIONS?.EXTENSION))
    .map(({ id }) => id.replaceAll('.', '').trim().toLowerCase());
