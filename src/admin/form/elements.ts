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

/** Texts in these rows stand by key. */
export interface FormTab {
  label: string;
  /** false leaves out the tab with all its fields */
  visible?: boolean;
  count?: number;
  /** marks something that needs attention */
  alert?: boolean;
}

/** Holds when the other field has this value, or one of these; without either, when it has any. */
export type FormPrerequisite<Values extends FieldValues> = {
  [Name in FieldPath<Values>]: {
    field: Name;
    value?: FieldPathValue<Values, Name>;
    multipleValues?: FieldPathValue<Values, Name>[];
  };
}[FieldPath<Values>];

interface Sized {
  /** percent of the row, or a greatest width such as "80px"; all of the row without it */
  gridSize?: number | string;
}

type Placed<Values extends FieldValues, Tab extends string> = ([Tab] extends [never]
  ? { tab?: undefined }
  : {
      /** null stands below the tabs, whichever is open */
      tab: Tab | null;
    }) & {
  /** false for companies and administrators who have no use for it */
  isOffered?: (state: StoreState) => boolean;
  /** all must hold; until then the element's place stays empty, and nothing in it is required */
  prerequisites?: FormPrerequisite<Values>[];
  /** style classes of the boxes around it, the outermost first; neighbours with the same class share a box */
  boxes?: string[];
} & Sized;

/** What the form itself gives a control. */
type GivenProps = 'id' | 'name' | 'value' | 'checked' | 'meta' | 'onChange' | 'onBlur' | 'changeHandler';

type OwnProps<Kind extends FieldKind> = Omit<PropsOfKind<Kind>, GivenProps | 'required' | 'style'>;

/** Where a field stands. */
export interface Around {
  /** what the names of its neighbours begin with in a list of records, as in "links.2." */
  within: string;
  /** its value until now */
  before: unknown;
  state: StoreState;
}

type Field<Values extends FieldValues, Kind extends FieldKind> = {
  type: Kind;
  name: FieldPath<Values>;
  /** or the key of what is said when there is none */
  required?: boolean | string;
  /**
   * Inputs that are known only while the form is open, such as options from a list that was loaded. A hook that runs in
   * the field: what it reads draws this field anew, and no other.
   */
  useProps?: () => Partial<OwnProps<Kind>>;
  /** called after a change by hand, for other values that depend on it */
  onChange?: (value: unknown, form: UseFormReturn<Values>, around: Around) => void;
  /**
   * Key of what is wrong with the value; it stands below the field, and nothing is saved before it is mended. Only
   * fields that are shown are asked. In a list of records, `values` are those of the field's own.
   */
  check?(values: Values, state: StoreState): string | undefined;
} & Sized &
  Partial<OwnProps<Kind>>;

/** One input of the form, of any kind. */
export type FieldElement<Values extends FieldValues> = {
  [Kind in FieldKind]: Field<Values, Kind>;
}[FieldKind];

/** What stands in a record of a list; conditions name fields of the same record. */
type RecordElement<Item extends FieldValues> = (
  | FieldElement<Item>
  | GroupElement<Item>
  | HeadingElement
  | ComponentElement
) & {
  prerequisites?: FormPrerequisite<Item>[];
};

/** How a list is drawn and what it takes. */
export interface ListRules {
  label?: string;
  required?: boolean;
  /** so many records at least: fewer can't be left */
  min?: number;
  max?: number;
  /** field that names a record, which folds away below it: for records with many fields */
  titled?: string;
  /** key of what the button says that adds a record */
  addLabel?: string;
  customClass?: string;
  /** style class of the button that removes one */
  removeClass?: string;
  /** style class of the row with the button that adds one */
  footerClass?: string;
}

/** Records in a list, each with the same fields; these may be lists again. */
type GroupElement<Values extends FieldValues> = {
  [Name in FieldArrayPath<Values>]: ListRules & {
    name: Name;
    fieldArray: FieldArray<Values, Name> extends infer Item extends FieldValues
      ? RecordElement<Item>[]
      : never;
    /** what an added record begins with, where its fields are not all empty; it may depend on how many there are */
    start?: Partial<FieldArray<Values, Name>> | ((count: number) => Partial<FieldArray<Values, Name>>);
  };
}[FieldArrayPath<Values>];

/** Begins a group of fields. */
interface HeadingElement {
  heading: string;
  /** a part of the group that another heading has begun */
  isPart?: boolean;
  subtitle?: string;
  customClass?: string;
}

/** A part of its own; it reads and changes the form by `useFormContext`. In a tab it waits until that is first opened. */
interface ComponentElement {
  component: ComponentType<{
    /** the record of a list in which it stands, such as "links.2" */
    within?: string;
  }>;
  /** field whose value it checks: Confirm leads to it when that is wrong */
  checks?: string;
  /** it does so before its tab was opened, too: what it shows may have become wrong without that */
  checksUnseen?: boolean;
  /** fields that it changes, by what people know them as */
  names?: Record<string, string>;
}

export type FormElement<Values extends FieldValues, Tab extends string = never> = Placed<Values, Tab> &
  (FieldElement<Values> | GroupElement<Values> | HeadingElement | ComponentElement);

/** The same without the types of one record, for what draws the elements of all. */
export type AnyField = { type: FieldKind; name: string } & Pick<
  Field<FieldValues, FieldKind>,
  'required' | 'useProps' | 'onChange' | 'check' | 'gridSize'
>;
export interface AnyList extends ListRules {
  name: string;
  fieldArray: AnyElement[];
  start?: object | ((count: number) => object);
}
export type AnyElement = {
  tab?: string | null;
  isOffered?: (state: StoreState) => boolean;
  prerequisites?: { field: string; value?: unknown; multipleValues?: unknown[] }[];
  boxes?: string[];
} & Sized &
  (AnyField | AnyList | HeadingElement | ComponentElement);

/** Puts neighbours into a box with this style class, around the boxes that they have among themselves. */
export const inBox = <Element extends { boxes?: string[] }>(box: string, elements: Element[]): Element[] =>
  elements.map((element) => ({ ...element, boxes: [box, ...(element.boxes ?? [])] }));

/** The element for those alone for whom this holds as well. */
export const offeredIf = <Element extends { isOffered?: (state: StoreState) => boolean }>(
  holds: (state: StoreState) => boolean,
  element: Element,
): Element => ({
  ...element,
  isOffered: (state: StoreState) => holds(state) && (element.isOffered?.(state) ?? true),
});
