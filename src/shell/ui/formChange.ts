import { createContext, useContext } from 'react';

/** Writes a value into a field of the form, by the field's name. */
export type FormChange = (field: string, value: unknown) => void;

/** The form around a control provides it, for controls whose changes are not typed. */
export const FormChangeContext = createContext<FormChange>(() => {});

export const useFormChange = () => useContext(FormChangeContext);
