/*
 * Defines the editor for a company's own JavaScript code. Loading, reading and saving are left to
 * `customJsPart`, and the input is the shared InstanceFormJS, so this editor adds only the texts
 * around it and the decision whether there is anything to save.
 */
import { useTranslate } from '~/core/translation/translate';
import { customJsPart } from '../customCode/customCode';
import { InstanceFormJS } from '../customCode/InstanceFormJS';
import { connectionEditor } from './connectionEditor';

function Script() {
  const t = useTranslate();
  return (
    <div className="IntegrateExternalPlugins__Body FormEngine__Field">
      <p className="IntegrateExternalPluginsWrapped__Text FormEngine__Field">
        {t('vyx.admin.IntegrateExternalPluginsWrapped.AuthorizeExternalApplications')}
      </p>
      <div className="IntegrateExternalPluginsWrapped__InstanceJs FormEngine__Field">
        <h2 className="text-md">{t('vyx.admin.IntegrateExternalPluginsWrapped.JavaScriptCode')}</h2>
        <InstanceFormJS showAlert={false} />
      </div>
    </div>
  );
}

/** The editor for code of other applications, which runs on every page. */
export default connectionEditor({
  command: 'integrate/externalPlugins/all',
  form: 'editorIntegrateExternalPlugins',
  block: 'IntegrateExternalPlugins',
  about: {
    icon: 'plug',
    text: 'vyx.admin.IntegrateExternalPlugins.AllowConfiguringExternalApplicationPlugins',
    customClass: 'IntegrateExternalPlugins__Header',
  },
  entity: 'instanceCustomJs__inEditor',
  load: customJsPart.load,
  path: 'infos/customJs',
  // Ignores the loaded entity it is given, because `customJsPart` finds the code in the state by
  // itself.
  read: (_, state) => customJsPart.read(state),
  start: { customJs: '' },
  elements: [{ component: Script, names: { customJs: 'JavaScript' } }],
  // Compares the code with what the store holds and sends nothing if they are equal. The function
  // returned then resolves at once, so the caller can dispatch the result in both cases.
  store: (_, values, { state }) =>
    values.customJs === customJsPart.read(state).customJs
      ? () => Promise.resolve()
      : customJsPart.save(values),
});
