/** Stands for a date or time that was filled in halfway, or for a day that doesn't exist. */
const UNREADABLE = '????-??-??';

/** Text of a date or time field. Browsers report an empty value for "31/04/2027"; `dateFault` knows this one. */
export const typedDate = ({ value, validity }: HTMLInputElement) => (validity.badInput ? UNREADABLE : value);

/** Label key of a date's error; undefined for valid and empty values. */
export const dateFault = (value: unknown) => (value === UNREADABLE ? 'vyx.ui.dateneeded' : undefined);
