import { EnvironmentPage } from '../legacyPages/EnvironmentPage';

/** The store as the older back office edits it. */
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
