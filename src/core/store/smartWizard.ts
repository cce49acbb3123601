/*
 * Holds two records for the wizard, `fields` and `updatedForms`. Each action replaces its whole
 * record without merging, so callers must include the earlier values that they want to keep, and
 * leaves the other record untouched.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

type Fields = Record<string, unknown>;

/** What the AI-assisted environment wizard has been told so far. */
const smartWizardSlice = createSlice({
  name: 'smartWizard',
  initialState: { fields: {} as Fields, updatedForms: {} as Fields },
  reducers: {
    setSmartWizardFields: (state, { payload }: PayloadAction<Fields>) => ({ ...state, fields: payload }),
    setSmartWizardUpdatedForms: (state, { payload }: PayloadAction<Fields>) => ({
      ...state,
      updatedForms: payload,
    }),
  },
});

export const { setSmartWizardFields, setSmartWizardUpdatedForms } = smartWizardSlice.actions;
export const smartWizardFieldsReducer = smartWizardSlice.reducer;
