import { EnvironmentPage } from './EnvironmentPage';

/** The older back office's page for updating the scores of an environment. */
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
