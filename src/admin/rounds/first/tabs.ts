/*
 * Binds the elements of ../../form/elements to the module's values, with a tab that must be one of
 * six names.
 */
import type { FormElement } from '../../form/elements';
import type { RoundValues } from '../roundValues';

export type FirstRoundTab = 'general' | 'advanced' | 'settings' | 'activities' | 'attempts' | 'scoring';
export type FirstRoundElement = FormElement<RoundValues, FirstRoundTab>;
