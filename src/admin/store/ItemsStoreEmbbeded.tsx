/*
 * Hands the fixed command, block, path, title and empty-list texts of one older page to
 * EnvironmentPage, which does the rest; the component takes no props and keeps no state.
 */
import { EnvironmentPage } from '../legacyPages/EnvironmentPage';

/** The older back office's page for editing the store. */
export default function ItemsStoreEmbbeded() {
  return (
    <EnvironmentPage
      command="itemsStoreEmbbeded"
      block="ItemsStoreEmbbeded"
      path="/adm/competition/storeItems/StoreItems.aspx"
      title="vyx.admin.editorNavBar.ItemsStore"
      empty={{
        title: 'vyx.admin.ItemsStoreEmbbeded.MessageAlertNoItem',
        description: 'vyx.admin.ItemsStoreEmbbeded.MessageAlertAlterFilter',
      }}
    />
  );
}
