/*
 * Holds the state of a search dialog: the term, the latest suggestion with a history of
 * suggestions, the tabs and a callback for the choice. Reducers return copies, so a field that
 * they don't name keeps its value.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

interface RobotUiState {
  searchTerm: string;
  suggestion: string;
  history: string[];
  isModalOpen: boolean;
  availableTabs: unknown[];
  onSelect: (suggestion: unknown) => void;
}

const initialState: RobotUiState = {
  searchTerm: '',
  suggestion: '',
  history: [],
  isModalOpen: false,
  availableTabs: [],
  onSelect: () => {},
};

/** The AI search modal of the administration area. */
const robotUiSlice = createSlice({
  name: 'robotUI',
  initialState,
  reducers: {
    setRobotSearchTerm: (state, { payload }: PayloadAction<string>) => ({ ...state, searchTerm: payload }),
    // An empty payload clears the suggestion but adds nothing to the history. Repeated suggestions
    // are added again.
    setRobotSuggestion: (state, { payload }: PayloadAction<string>) => ({
      ...state,
      suggestion: payload,
      history: payload ? [...state.history, payload] : state.history,
    }),
    // Flips the dialog and replaces the callback in both directions, so closing needs a payload
    // too.
    toggleRobotModal: (state, { payload }: PayloadAction<RobotUiState['onSelect']>) => ({
      ...state,
      isModalOpen: !state.isModalOpen,
      onSelect: payload,
    }),
    setRobotTabs: (state, { payload }: PayloadAction<unknown[] | undefined>) => ({
      ...state,
      availableTabs: payload ?? [],
    }),
    clearRobotHistory: (state) => ({ ...state, history: [] }),
  },
});

export const { setRobotSearchTerm, setRobotSuggestion, toggleRobotModal, setRobotTabs, clearRobotHistory } =
  robotUiSlice.actions;
export const searchModalReducer = robotUiSlice.reducer;
