/*
 * Ties the shared form elements to environment values and to the tabs named here.
 */
import type { FormElement } from '../../form/elements';
import type { EnvironmentValues } from '../environments';

export type FirstTab =
  'basic' | 'advanced' | 'groups' | 'tracks' | 'modules' | 'materials' | 'settings' | 'appearance';
export type FirstElement = FormElement<EnvironmentValues, FirstTab>;
