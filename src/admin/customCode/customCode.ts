import { type FileUploadRequest, postFileManager } from '~/core/files/fileManager';
import { defineLoad } from '~/core/requests/defineLoad';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import { selectResult } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { updateStyleTimestamp } from '~/core/store/ui';

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    instanceCustomCss: ResultBody<{ customCssText?: string }>;
    instanceCustomJs__inEditor: ResultBody<{ custom_js_text?: string }>;
  }
}

/** The form values for the company's own style sheet and script. */
export interface CustomCodeValues {
  customCss: string;
  customJs: string;
}

const loadInstanceCustomCss = defineLoad({
  entity: 'instanceCustomCss',
  request: (customerId: string) => ({ url: `/${customerId}/infos/customCss`, shouldUseOfflineData: false }),
});

/** Loads the script that people edit. The script that this page has run stays in `instanceCustomJs`. */
const loadEditedCustomJs = defineLoad({
  entity: 'instanceCustomJs__inEditor',
  request: (customerId: string) => ({
    url: `/${customerId}/infos/customJs`,
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

const saveText =
  (text: string, about: Pick<FileUploadRequest, 'filename' | 'extensions'>): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const file = new Blob([text], { type: 'text/plain' });
    return dispatch(postFileManager({ customerId, path: 'custom', file, ...about }, { silent: true }));
  };

/** Loads and saves the style sheet as part of a form. All pages use a saved style sheet at once. */
export const customCssPart = {
  entity: 'instanceCustomCss',
  load: loadInstanceCustomCss,
  read: (state: StoreState) => ({ customCss: selectResult(state, 'instanceCustomCss')?.customCssText ?? '' }),
  save:
    ({ customCss }: Pick<CustomCodeValues, 'customCss'>): AppThunk<Promise<void>> =>
    async (dispatch) => {
      await dispatch(saveText(customCss, { filename: 'custom-vyx.css', extensions: 'css' }));
      dispatch(updateStyleTimestamp());
    },
} as const;

/** Loads and saves the script as part of a form. A saved script runs on pages opened from then on. */
export const customJsPart = {
  entity: 'instanceCustomJs__inEditor',
  load: loadEditedCustomJs,
  read: (state: StoreState) => ({
    customJs: selectResult(state, 'instanceCustomJs__inEditor')?.custom_js_text ?? '',
  }),
  save:
    ({ customJs }: Pick<CustomCodeValues, 'customJs'>): AppThunk<Promise<void>> =>
    async (dispatch) => {
      await dispatch(saveText(customJs, { filename: 'customjs-vyx.txt', extensions: 'txt' }));
      dispatch(reloadData('instanceCustomJs'));
    },
} as const;
