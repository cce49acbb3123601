import { EnvironmentPage } from './EnvironmentPage';

/** The scores of an environment, as the older back office updates them. */
export default function ImportEmbbeded() {
  return (
    <EnvironmentPage
      command="updateScoreEmbbeded"
      block="ImportEmbbeded"
      path="/adm/competition/UpdateScore.aspx"
      title="vyx.admin.editorNavBar.ImportEmbbeded"
      empty={{
        title: 'vyx.admin.ImportEmbbeded.MessageAlertNoItem',
        description: 'vyx.admin.ImportEmbbeded.MessageAlertAlterFilter',
      }}
    />
  );
}
