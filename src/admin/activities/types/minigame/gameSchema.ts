import { pickBy } from 'es-toolkit';
import type { AnyElement } from '../../../kit/form/elements';
import type { FieldKind } from '../../../kit/form/fieldKinds';

/** The part of JSON Schema that games use to describe their parameters. */
export interface GameSchema {
  type?: string | string[];
  title?: string;
  description?: string;
  /** true for values without a field in the form, such as ids */
  hidden?: boolean;
  enum?: (string | number)[];
  maxLength?: number;
  minimum?: number;
  maximum?: number;
  minItems?: number;
  maxItems?: number;
  /** names of the required properties; for a single value, true if required */
  required?: string[] | boolean;
  properties?: Record<string, GameSchema>;
  items?: GameSchema;
}

/**
 * Texts that may be longer than `ONE_LINE` get a field with several lines. Two fields for texts up to
 * `HALF_LINE` stand side by side.
 */
const ONE_LINE = 200;
const HALF_LINE = 60;

function kindOf(schema: GameSchema): { type: FieldKind } {
  const { maxLength = Infinity, minimum: min, maximum: max } = schema;
  const [type] = [schema.type ?? 'string'].flat();
  if (schema.enum) {
    const options = schema.enum.map((value) => ({ value, label: String(value) }));
    return { type: 'Select', options } as { type: FieldKind };
  }
  if (type === 'boolean') return { type: 'Checkbox' };
  if (type === 'number' || type === 'integer') {
    return { type: 'InputNumber', min, max, isWhole: type === 'integer' } as { type: FieldKind };
  }
  if (maxLength > ONE_LINE) return { type: 'TextArea' };
  return { type: 'InputText', maxLength } as { type: FieldKind };
}

/**
 * For each list of a game, such as its questions, a function that returns the start values of a new entry.
 */
type Starts = Record<string, () => object>;

function elementOf(name: string, schema: GameSchema, isRequired: boolean, starts: Starts): AnyElement[] {
  const { title: label = name, description: help, items, minItems: min, maxItems: max } = schema;
  const required = isRequired || schema.required === true;
  if (items?.properties) {
    const fieldArray = elementsOf(items, starts);
    const [first] = fieldArray;
    const titled = fieldArray.length > 2 && first && 'name' in first ? first.name : undefined;
    return [{ name, label, required, min, max, titled, fieldArray, start: starts[name] }];
  }
  if (items && [items.type ?? 'string'].flat().includes('string')) {
    return [{ type: 'TextLines', name, label, help, required, min, max } as AnyElement];
  }
  // The form has no fields for objects, nor for lists of numbers. Both keep the values that came with the
  // game.
  if (['array', 'object'].includes(String(schema.type))) return [];
  const kind = kindOf(schema);
  const isShort = kind.type !== 'TextArea' && !(Number(schema.maxLength) > HALF_LINE);
  return [{ ...kind, ...{ name, label, help, required }, gridSize: isShort ? 50 : undefined }];
}

/** The form elements for a game's parameters. */
export function elementsOf({ properties = {}, required }: GameSchema, starts: Starts): AnyElement[] {
  return Object.entries(properties).flatMap(([name, own]) => {
    if (own.hidden) return [];
    if (!own.properties) {
      return elementOf(name, own, Array.isArray(required) && required.includes(name), starts);
    }
    const within = elementsOf(own, starts).map((element) =>
      'name' in element ? { ...element, name: `${name}.${element.name}` } : element,
    );
    return [{ heading: own.title ?? name, isPart: true }, ...within];
  });
}

const ID = /^(id|.*Id)$/;
export const isIdField = (field: unknown) => ID.test(String(field));

/** Keeps only the fields that this game's schema knows, and ids. */
export const ownFields = <Row extends object>(row: Row, { properties }: GameSchema = {}): Row =>
  properties ? (pickBy(row, (_, field) => String(field) in properties || isIdField(field)) as Row) : row;
