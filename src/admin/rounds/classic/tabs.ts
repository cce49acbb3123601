/*
 * Binds form elements to the module's values and to six tab names, so another tab name fails to
 * compile.
 */
import type { FormElement } from '../../kit/form/elements';
import type { RoundValues } from '../roundValues';

type ClassicRoundTab = 'general' | 'advanced' | 'settings' | 'activities' | 'attempts' | 'scoring';
export type ClassicRoundElement = FormElement<RoundValues, ClassicRoundTab>;
