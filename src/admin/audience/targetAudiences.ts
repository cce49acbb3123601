import { defineLoad } from '~/core/requests/defineLoad';
import { defineEntityShape } from '~/core/store/entities';
import { MAX_TAKE } from '~/data/listConstants';
import type { AudienceCriterion } from './criteria';

/** An audience adds people to tracks for as long as they meet its criteria. */
export interface TargetAudience {
  target_audience_id: number;
  name: string;
  status: boolean;
  criterion_target_audience: AudienceCriterion[];
  /** people who meet any of these criteria are excluded */
  criterion_target_audience_exception: AudienceCriterion[];
  /** role of the people in each track: 1 obliged, 2 player, 3 manager */
  target_audience_track_profile: { competition_id: number; track_id: number; profile_id: 1 | 2 | 3 }[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    targetAudience: ResultBody<TargetAudience>;
    targetAudiences: ListBody<{ targetAudienceId: number; name: string }>;
  }
}

// The service may send the record without the usual `result` around it.
defineEntityShape('targetAudience', {
  read: (body) => (Object.hasOwn(body as object, 'target_audience_id') ? { result: body } : body),
});

/** Loads the audiences that add people to a track. */
export const loadTargetAudiencesOfTrack = defineLoad({
  entity: 'targetAudiences',
  request: (customerId: string, trackId: string | number) => ({
    url: `/${customerId}/targetAudience/entity/${trackId}/entityType/TR`,
    // An empty value means all kinds of criteria.
    params: { targetAudienceCriteriaTypeId: '' },
    shouldUseOfflineData: false,
  }),
});

export const loadTargetAudiences = defineLoad({
  entity: 'targetAudiences',
  request: (customerId: string, { search = '', skip = 0, take = MAX_TAKE } = {}) => ({
    url: `/${customerId}/targetAudience/all`,
    params: { skip, take, search },
  }),
});
