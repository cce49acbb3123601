import type { ComponentType } from 'react';
import type {
  FieldArray,
  FieldArrayPath,
  FieldPath,
  FieldPathValue,
  FieldValues,
  UseFormReturn,
} from 'react-hook-form';
import type { StoreState } from '~/core/store/store';
import type { FieldKind, PropsOfKind } from './fieldKinds';

/** A tab of a form. Here and in the types below, texts are translation keys. */
export interface FormTab {
  label: string;
  /** false hides the tab with all its fields */
  visible?: boolean;
  count?: number;
  /** true marks a tab that needs attention */
  alert?: boolean;
}

/**
 * Holds when `field` has this `value`, or one of `multipleValues`; without either, when `field` has any
 * value.
 */
export type FormPrerequisite<Values extends FieldValues> = {
  [Name in FieldPath<Values>]: {
    field: Name;
    value?: FieldPathValue<Values, Name>;
    multipleValues?: FieldPathValue<Values, Name>[];
  };
}[FieldPath<Values>];

interface Sized {
  /** percent of the row, or a maximum width such as "80px"; the full row by default */
  gridSize?: number | string;
}

type Placed<Values extends FieldValues, Tab extends string> = ([Tab] extends [never]
  ? { tab?: undefined }
  : {
      /** null places the element below the tabs, whichever is open */
      tab: Tab | null;
    }) & {
  /** false hides the element from companies and administrators who have no use for it */
  isOffered?: (state: StoreState) => boolean;
  /**
   * conditions that must all hold; until then the element's place stays empty and its fields are not required
   */
  prerequisites?: FormPrerequisite<Values>[];
  /**
   * style classes of the boxes around the element, the outermost first; neighbours with the same class share
   * a box
   */
  boxes?: string[];
} & Sized;

/** Props that the form passes to each control itself, so that form elements can't set them. */
type GivenProps = 'id' | 'name' | 'value' | 'checked' | 'meta' | 'onChange' | 'onBlur' | 'changeHandler';

type OwnProps<Kind extends FieldKind> = Omit<PropsOfKind<Kind>, GivenProps | 'required' | 'style'>;

/** Details that a field's `onChange` gets beside the new value. */
export interface Around {
  /** path prefix of the fields in the same list record, as in "links.2." */
  within: string;
  /** the field's value before the change */
  before: unknown;
  /** the form's values that were saved last, or those with which the form was opened */
  stored: FieldValues;
  state: StoreState;
}

type Field<Values extends FieldValues, Kind extends FieldKind> = {
  type: Kind;
  name: FieldPath<Values>;
  /** true, or the translation key of an error that replaces the usual one for an empty value */
  required?: boolean | string;
  /**
   * Hook for props that are known only while the form is open, such as loaded options. When they change, only
   * this field is drawn anew.
   */
  useProps?: () => Partial<OwnProps<Kind>>;
  /** called after people change the value, to update other fields that depend on it */
  onChange?: (value: unknown, form: UseFormReturn<Values>, around: Around) => void;
  /**
   * Returns the translation key of an error, which is shown below the field and blocks the save. Only visible
   * fields are checked. In a list, `values` are those of the record.
   */
  check?(values: Values, state: StoreState): string | undefined;
} & Sized &
  Partial<OwnProps<Kind>>;

export type FieldElement<Values extends FieldValues> = {
  [Kind in FieldKind]: Field<Values, Kind>;
}[FieldKind];

/** A form element that every record of a list repeats. Its `prerequisites` name fields of the same record. */
type RecordElement<Item extends FieldValues> = (
  | FieldElement<Item>
  | GroupElement<Item>
  | HeadingElement
  | ComponentElement
) & {
  prerequisites?: FormPrerequisite<Item>[];
};

interface ListRules {
  label?: string;
  required?: boolean;
  /** smallest number of records: at this number, none can be removed */
  min?: number;
  max?: number;
  /** field whose value is the title of a record; people can then collapse each record to its title */
  titled?: string;
  /** translation key of the label of the button that adds a record */
  addLabel?: string;
  customClass?: string;
  /** style class of the buttons that remove a record */
  removeClass?: string;
  /** style class of the row with the button that adds a record */
  footerClass?: string;
}

/** A list of records with the same fields, which may be lists again. */
type GroupElement<Values extends FieldValues> = {
  [Name in FieldArrayPath<Values>]: ListRules & {
    name: Name;
    fieldArray: FieldArray<Values, Name> extends infer Item extends FieldValues
      ? RecordElement<Item>[]
      : never;
    /**
     * start values of an added record, if not all fields begin empty; `before` are the list's other records
     */
    start?:
      | Partial<FieldArray<Values, Name>>
      | ((before: FieldArray<Values, Name>[]) => Partial<FieldArray<Values, Name>>);
  };
}[FieldArrayPath<Values>];

interface HeadingElement {
  heading: string;
  /** true for a subheading within a group */
  isPart?: boolean;
  subtitle?: string;
  customClass?: string;
}

/**
 * A component that reads and changes the form by `useFormContext`. Within a tab, the component is drawn once
 * that tab was opened.
 */
interface ComponentElement {
  component: ComponentType<{
    /** path of the list's record that contains the component, such as "links.2"; undefined outside lists */
    within?: string;
  }>;
  /** field that the component validates: if invalid, Confirm opens the component's tab */
  checks?: string;
  /** true draws the component before its tab was opened, for checks that must run even then */
  checksUnseen?: boolean;
  /** labels of the fields that the component changes, by the fields' names */
  names?: Record<string, string>;
}

export type FormElement<Values extends FieldValues, Tab extends string = never> = Placed<Values, Tab> &
  (FieldElement<Values> | GroupElement<Values> | HeadingElement | ComponentElement);

/** A field of any form, for code that does not know the type of the form's values. */
export type AnyField = { type: FieldKind; name: string } & Pick<
  Field<FieldValues, FieldKind>,
  'required' | 'useProps' | 'onChange' | 'check' | 'gridSize'
>;
export interface AnyList extends ListRules {
  name: string;
  fieldArray: AnyElement[];
  start?: object | ((before: never[]) => object);
}
export type AnyElement = {
  tab?: string | null;
  isOffered?: (state: StoreState) => boolean;
  prerequisites?: { field: string; value?: unknown; multipleValues?: unknown[] }[];
  boxes?: string[];
} & Sized &
  (AnyField | AnyList | HeadingElement | ComponentElement);

/** A small switch with its caption on the left, as V2 forms show it. */
export const SMALL_SWITCH = { type: 'ToggleSwitch', size: 'xs', orientation: 'left' } as const;

/** Puts form elements into a box with this style class, around the boxes that they have already. */
export const inBox = <Element extends { boxes?: string[] }>(box: string, elements: Element[]): Element[] =>
  elements.map((element) => ({ ...element, boxes: [box, ...(element.boxes ?? [])] }));

/** Adds a condition to the form element's own `isOffered`. */
export const offeredIf = <Element extends { isOffered?: (state: StoreState) => boolean }>(
  holds: (state: StoreState) => boolean,
  element: Element,
): Element => ({
  ...element,
  isOffered: (state: StoreState) => holds(state) && (element.isOffered?.(state) ?? true),
});
