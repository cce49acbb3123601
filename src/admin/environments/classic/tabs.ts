/*
 * Ties the form kit's elements to environment values and to the tabs named here.
 */
import type { FormElement } from '../../kit/form/elements';
import type { EnvironmentValues } from '../environments';

type ClassicTab =
  'basic' | 'advanced' | 'groups' | 'tracks' | 'modules' | 'materials' | 'settings' | 'appearance';
export type ClassicElement = FormElement<EnvironmentValues, ClassicTab>;
