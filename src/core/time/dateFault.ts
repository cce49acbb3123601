/** Stands for a date or time that was filled in halfway, or for a day that doesn't exist. */
const UNREADABLE = '????-??-??';

/**
 * Returns what people have typed into a date or time field. Browsers report an impossible date such as
 * "31/04/2027" as empty, so `UNREADABLE` takes its place.
 */
export const typedDate = ({ value, validity }: HTMLInputElement) => (validity.badInput ? UNREADABLE : value);

/** Label key of a date's error; undefined for valid and empty values. */
export const dateFault = (value: unknown) => (value === UNREADABLE ? 'vyx.ui.dateneeded' : undefined);
