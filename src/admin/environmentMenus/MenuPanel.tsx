/*
 * Makes the form part for one menu: a tree of available entries and one of chosen entries, both
 * drawn from the single list in the form field named after the group. An entry's `status` alone
 * decides in which tree it stands. Choosing, removing and confirming the dialog all replace the
 * entry in that list through `change`. Call `menuPanel` while the form is defined, not while
 * rendering: each call makes a new component type, and React would throw away the panel's state.
 */
import { useState } from 'react';
import { useController } from 'react-hook-form';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { MenuGroupId } from '~/data/menus';
import { Treeview } from '~/shell/ui/tree/Treeview';
import type { NodeId } from '~/shell/ui/tree/types';
import { MenuManagementFormCustomizeSettings } from './MenuManagementFormCustomizeSettings';
import './MenuPanel.css';
import { type EditedItem, inOrder, isOwnEntry, type MenuValues, plainType } from './menuItems';
import { useItemName } from './useItemName';

const PANELS: Record<MenuGroupId, { title: string; text: string; picture: string }> = {
  top_menu: {
    title: 'vyx.admin.MenuManagementForm.TopMenu',
    text: 'vyx.admin.MenuManagementForm.TopMenuHelp',
    picture: 'images/thumb_menu_top.png',
  },
  left_menu: {
    title: 'vyx.admin.MenuManagementForm.LeftMenu',
    text: 'vyx.admin.MenuManagementForm.LeftMenuHelp',
    picture: 'images/thumb_menu_left.png',
  },
  bottom_menu_app: {
    title: 'vyx.admin.MenuManagementForm.AppMenu',
    text: 'vyx.admin.MenuManagementForm.AppMenuHelp',
    picture: 'images/thumb_menu_bottom_app.png',
  },
};

/**
 * Every node gets `parentId: null`, so the trees are flat lists.
 */
const TREE = { keyField: 'menu_item_id', parentKeyField: 'parentId', labelField: 'name', hideIdColumn: true };

/** Makes the part of the form in which the entries of one menu are chosen. */
export function menuPanel(group: MenuGroupId) {
  const { title, text, picture } = PANELS[group];

  // biome-ignore lint/correctness/noComponentHookFactories: each row of a form is made once
  function MenuPanel() {
    const t = useTranslate();
    const { field } = useController<MenuValues, MenuGroupId>({ name: group });
    const startType = useAppSelector(plainType);
    // Holds the entry itself rather than its id, because `choose` may open a version of it that
    // the form doesn't have yet. The dialog is closed while this is undefined.
    const [opened, setOpened] = useState<EditedItem>();
    const nameOf = useItemName();
    // Nodes are for display only. Changes work on `field.value`, so the translated name doesn't
    // get into the form.
    const nodeOf = (item: EditedItem) => ({ ...item, name: nameOf(item), parentId: null });
    const items = field.value.map(nodeOf);
    const chosen = inOrder(field.value).map(nodeOf);

    // Replaces one entry and sorts the list again, so that a new order takes effect at once: with
    // the orders 1, 2 and 3, giving the first entry 2.5 moves it between the other two. Entries
    // without a number as their order go last.
    const change = (id: NodeId, next: (item: EditedItem) => EditedItem) =>
      field.onChange(inOrder(field.value.map((item) => (item.menu_item_id === id ? next(item) : item))));
    const choose = (id: NodeId) => {
      // The type is set to the company's default even if the entry had another one; its other
      // attributes stay. `isNewChoice` lets the save find settings that have to be switched on for
      // it.
      const choice = (item: EditedItem) => ({
        ...item,
        status: true,
        isNewChoice: true,
        attributes: { ...item.attributes, type: startType },
      });
      const item = field.value.find(({ menu_item_id }) => menu_item_id === id);
      // A company's own entry needs an address before it can be chosen.
      if (item && isOwnEntry(item) && !item.attributes.externalLinkUrl) setOpened(choice(item));
      else change(id, choice);
    };
    // Opens the entry as it is in the form, so confirming changes its attributes but not whether
    // it is chosen.
    const open = (id: NodeId) => setOpened(field.value.find(({ menu_item_id }) => menu_item_id === id));

    return (
      <section className="MenuPanel FormEngine__Field" aria-label={t(title)}>
        <img className="MenuPanel__picture" src={picture} alt="" />
        <div>
          <h2 className="MenuPanel__title">{t(title)}</h2>
          <p className="text-sm">{t(text)}</p>
        </div>
        <div className="MenuPanel__lists">
          <Treeview
            {...TREE}
            testId={`${group}__available`}
            title={t('vyx.admin.MenuManagementForm.Available')}
            data={items.filter(({ status }) => !status)}
            selectAction={choose}
            defaultAction={choose}
          />
          <Treeview
            {...TREE}
            testId={`${group}__chosen`}
            title={t('vyx.admin.MenuManagementForm.Chosen')}
            data={chosen.filter(({ status }) => status)}
            unselectAction={(id) => change(id, (item) => ({ ...item, status: false }))}
            settingsAction={open}
            defaultAction={open}
          />
        </div>
        {opened && (
          <MenuManagementFormCustomizeSettings
            item={opened}
            group={group}
            onConfirm={(attributes) => {
              // Builds on `opened`, not on the form's entry: after `choose` only `opened` has the
              // new status and type. Closing the dialog instead leaves such an entry unchosen.
              change(opened.menu_item_id, () => ({ ...opened, attributes }));
              setOpened(undefined);
            }}
            onClose={() => setOpened(undefined)}
          />
        )}
      </section>
    );
  }
  // `names` gives the form field, which is called like the group, the panel's title.
  return { component: MenuPanel, names: { [group]: title } };
}
