/*
 * Manages the store of each environment: its tabs, the items placed in them, and the purchases. An
 * item is defined once per company, in `instance.store_items`; a place in an environment's store
 * refers to it by `item_id` and adds a tab, price and stock. Handlers find the environment first,
 * then the tab, then the place, and answer "not found" when a step fails. Sales limit what may
 * change: they set a lower bound for the stock and keep a place from being deleted until its
 * purchases are refunded.
 */
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { AVATAR_CATEGORIES, nameIn } from '../world/avatarCatalogue';
import { takeOff } from '../world/avatars';
import type { Environment } from '../world/environments';
import { accountOf, findPerson } from '../world/people';
import { findEnvironment } from '../world/standings';
import { countSold, mayRefund, type Store, type StorePlace, type StoreTab, salesOf } from '../world/store';
import { findStoreItem, PRODUCTS, type StoreItem, textIn, wardrobeItem } from '../world/storeItems';
import { nextId } from '../world/world';

/**
 * Avatar categories that the form for store items doesn't offer, because people don't choose them or every
 * avatar needs them.
 */
const FIXED = ['rosto', 'corpo', 'fundo_cabelo'];

const environmentOf = ({ instance, param }: Call) => findEnvironment(instance, param('competitionId'));

/**
 * Looks only in the store of the given environment, so the id of a tab from another environment
 * gives "not found".
 */
function tabOf({ param }: Call, { store }: Environment): StoreTab {
  const tab = store.tabs.find(({ avatar_store_tab_id }) => String(avatar_store_tab_id) === param('tabId'));
  if (!tab) throw nothingFound();
  return tab;
}

/** Whether a tab of a store can be deleted. It must be empty. */
const mayGo = ({ items }: Store, { avatar_store_tab_id, can_be_deleted }: StoreTab) =>
  can_be_deleted && !items.some((place) => place.avatar_store_tab_id === avatar_store_tab_id);

/** An item with its price and stock in an environment. */
function rowOf({ instance, person }: Call, environment: Environment, place: StorePlace) {
  // The order of the spreads counts: a field that both have, such as
  // `send_email_to_the_admin_after_purchase`, takes the value of the place. `label` is taken out
  // because the row carries it as `labels`, next to a `name` in the reader's language.
  const { label, ...item } = findStoreItem(instance, place.item_id);
  return {
    ...item,
    ...place,
    name: textIn(label.languages, person.language_id),
    labels: label,
    coins: place.price,
    total_of_purchases: salesOf(instance, environment, place.item_id).length,
  };
}

/**
 * The tab in the route must be the one that holds the item. An item that has moved to another tab
 * isn't found under its old one.
 */
function placeOf(call: Call) {
  const environment = environmentOf(call);
  const { avatar_store_tab_id } = tabOf(call, environment);
  const place = environment.store.items.find(
    (one) => String(one.item_id) === call.param('itemId') && one.avatar_store_tab_id === avatar_store_tab_id,
  );
  if (!place) throw nothingFound();
  return { environment, place };
}

type TabForm = Pick<StoreTab, 'order'> & { label: { languages: StoreTab['languages'] } };

/**
 * Builds a new object from two fields, so a form can't change a tab's id or `can_be_deleted`.
 * Languages whose text is blank are dropped.
 */
const tabFrom = ({ order, label }: TabForm) => ({
  order: Number(order),
  languages: label.languages.filter(({ text }) => text.trim()),
});

/**
 * Both ids are left out because `putPlace` takes them from the records that the route names.
 */
type PlaceForm = Omit<StorePlace, 'item_id' | 'avatar_store_tab_id'>;

/** Puts an item into a tab of the store, or moves it there from another tab. */
function putPlace(call: Call) {
  const environment = environmentOf(call);
  const { avatar_store_tab_id } = tabOf(call, environment);
  const { item_id } = findStoreItem(call.instance, call.param('itemId'));
  const form = call.body<Partial<PlaceForm>>();
  // Null means that no stock figure is set, and the check is skipped. Otherwise the figure
  // includes units already sold: after 5 sales, 5 is accepted and 4 is refused.
  const stock = form.quantity_in_stock ?? null;
  if (stock !== null && stock < countSold(call.instance, environment, item_id)) {
    throw refuse(400, 'O estoque não pode ser menor que a quantidade já vendida.');
  }
  // A missing price means 0. The test below is written as `!(price >= 0)` because text such as
  // `abc` becomes NaN, for which `price < 0` would be false and let it through.
  const price = Number(form.price ?? 0);
  // Buyers would receive coins for a negative price.
  if (!(price >= 0)) throw refuse(400, 'O preço não pode ser negativo.');
  // Built from the form alone and not merged with an earlier place, so settings that the form
  // leaves out return to their defaults: visible, no stock figure, no limit per person and no
  // e-mail.
  const place: StorePlace = {
    item_id,
    avatar_store_tab_id,
    price,
    status: form.status !== false,
    quantity_in_stock: stock,
    max_amount_per_user: form.max_amount_per_user ?? null,
    send_email_to_the_admin_after_purchase: form.send_email_to_the_admin_after_purchase === true,
  };
  const { items } = environment.store;
  // Searches the whole store and not just this tab, which is how an item moves. If item 7 lies in
  // tab 1 and is put into tab 2, its entry is replaced at the same index, and tab 1 no longer has
  // it.
  const index = items.findIndex((one) => one.item_id === item_id);
  if (index < 0) items.push(place);
  else items[index] = place;
}

type ItemForm = Omit<StoreItem, 'item_id' | 'key'> & { file_name: string; image_url?: string };

/**
 * Names each field instead of spreading the form, so a request can't set `item_id` or
 * `is_standard_system_item`. The form's `file_name` is stored as `key`.
 */
const itemFrom = (form: ItemForm) => ({
  key: form.file_name,
  category_id: form.category_id,
  available_in_id: form.available_in_id,
  thumb_url: form.thumb_url,
  image_url: form.image_url ?? null,
  label: form.label,
  send_email_to_the_admin_after_purchase: form.send_email_to_the_admin_after_purchase,
});

/** Refunds a purchase and takes the item from its buyer. */
function refund({ instance, person, param, query }: Call) {
  const buyer = findPerson(instance, param('userId'));
  if (!mayRefund(instance, person, buyer)) throw refuse(403, 'Você não administra este usuário.');
  const account = accountOf(instance, buyer);
  // Both ids must match, because a person can have bought the same item more than once.
  const index = account.purchases.findIndex(
    (one) =>
      String(one.item_id) === param('itemId') &&
      String(one.user_purchased_store_item_id) === query.get('userPurchasedStoreItemId'),
  );
  // The test for a negative index is needed: `splice(-1, 1)` would remove the last purchase
  // instead of none.
  const [purchase] = index < 0 ? [] : account.purchases.splice(index, 1);
  if (!purchase?.item_id) throw nothingFound();
  // Returns the price recorded with the purchase. If the item cost 30 then and costs 50 now, the
  // buyer gets 30 back.
  account.coins += purchase.price ?? 0;
  const owned = account.owned_items.indexOf(purchase.item_id);
  // A refund leaves products in `owned_items`, because only achievements put products there.
  if (owned < 0 || findStoreItem(instance, purchase.item_id).category_id === PRODUCTS) return;
  // Removes one copy, since the same id can be in the list twice. `[7, 7]` becomes `[7]` and the
  // avatar is left alone; `[7]` becomes empty and the item is taken off.
  account.owned_items.splice(owned, 1);
  // The avatar keeps wearing the item if the person also has it from an achievement.
  if (account.owned_items.includes(purchase.item_id)) return;
  takeOff(account, wardrobeItem(instance, purchase.item_id));
}

/**
 * Tabs are listed through `toSorted`, which leaves the stored array in its own order. The
 * `can_be_deleted` in that list is worked out by `mayGo`, so a tab with items shows false even if
 * its stored flag is true.
 */
export const storeRecords: Family = {
  editors: {
    ItemStoreManagement: {
      'GET /api/:customerId/competitions/:competitionId/store/tabs': (call) =>
        listOf(
          environmentOf(call)
            .store.tabs.toSorted((one, other) => one.order - other.order)
            .map((tab) => ({
              ...tab,
              name: textIn(tab.languages, call.person.language_id),
              can_be_deleted: mayGo(environmentOf(call).store, tab),
            })),
        ),
      'POST /api/:customerId/competitions/:competitionId/store/tabs': (call) => {
        const avatar_store_tab_id = nextId(call.world);
        environmentOf(call).store.tabs.push({
          avatar_store_tab_id,
          can_be_deleted: true,
          ...tabFrom(call.body()),
        });
        return new Created({ avatar_store_tab_id });
      },
      'PUT /api/:customerId/competitions/:competitionId/store/tabs/:tabId': (call) =>
        void Object.assign(tabOf(call, environmentOf(call)), tabFrom(call.body())),
      'DELETE /api/:customerId/competitions/:competitionId/store/tabs/:tabId': (call) => {
        const { store } = environmentOf(call);
        const tab = tabOf(call, environmentOf(call));
        // Tested again here, because the tab may have received items since the client loaded the
        // list.
        if (!mayGo(store, tab)) throw refuse(400, 'Esta aba não pode ser removida.');
        store.tabs = store.tabs.filter((one) => one !== tab);
      },

      'GET /api/:customerId/competitions/:competitionId/store/tabs/:tabId/items': (call) => {
        const environment = environmentOf(call);
        const { avatar_store_tab_id } = tabOf(call, environment);
        // Include hidden items, so that administrators can show them again.
        const places = environment.store.items.filter(
          (place) => place.avatar_store_tab_id === avatar_store_tab_id,
        );
        // An empty tab is answered with "not found", not with an empty list.
        if (!places.length) throw nothingFound();
        return listOf(places.map((place) => rowOf(call, environment, place)));
      },
      'GET /api/:customerId/competitions/:competitionId/store/tabs/:tabId/items/:itemId': (call) => ({
        result: placeOf(call).place,
      }),
      'PUT /api/:customerId/competitions/:competitionId/store/tabs/:tabId/items/:itemId': putPlace,
      'DELETE /api/:customerId/competitions/:competitionId/store/tabs/:tabId/items/:itemId': (call) => {
        const { environment, place } = placeOf(call);
        // A place with sales must stay until they are refunded. Only the place is deleted; the
        // item itself remains in `instance.store_items`.
        if (salesOf(call.instance, environment, place.item_id).length) {
          throw refuse(400, 'Este item já foi vendido. Estorne as compras antes de excluí-lo.');
        }
        environment.store.items = environment.store.items.filter((one) => one !== place);
      },

      'GET /api/:customerId/items/store/categories': ({ person }) =>
        listOf(
          AVATAR_CATEGORIES.filter(({ id }) => !FIXED.includes(id)).map(({ id, names }) => ({
            category_id: id,
            name: nameIn(names, person.language_id),
          })),
        ),
      'GET /api/:customerId/items/store/:itemId': ({ instance, param }) => {
        const item = findStoreItem(instance, param('itemId'));
        // Collects the item's places from all environments of the company, each marked with its
        // `competition_id`, since a place doesn't carry one.
        const store_tab_items = instance.environments.flatMap(({ record, store }) =>
          store.items
            .filter(({ item_id }) => item_id === item.item_id)
            .map((place) => ({ ...place, competition_id: record.competition_id })),
        );
        return { result: { ...item, store_tab_items } };
      },
      'POST /api/:customerId/items/store': ({ world, instance, body }) => {
        const item_id = nextId(world);
        // New items are marked as the company's own, which is what lets the PUT below change them.
        instance.store_items.push({
          item_id,
          is_standard_system_item: false,
          ...itemFrom(body<ItemForm>()),
        });
        return new Created({ result: { item_id } });
      },
      'PUT /api/:customerId/items/store/:itemId': ({ instance, param, body }) => {
        // For a platform item the request succeeds without changing anything.
        const item = findStoreItem(instance, param('itemId'));
        // The platform's own items can't be changed.
        if (!item.is_standard_system_item) Object.assign(item, itemFrom(body<ItemForm>()));
      },

      'GET /api/:customerId/competitions/:competitionId/store/items/:itemId/purchases': (call) => {
        const { instance, param } = call;
        const { item_id, thumb_url, category_id } = findStoreItem(instance, param('itemId'));
        // Lists just the purchases that the caller may refund, by the same rule as `refund`. If
        // others bought the item but none of them is within the caller's rights, the answer is
        // "not found".
        const sales = salesOf(instance, environmentOf(call), item_id).filter(({ account }) =>
          mayRefund(instance, call.person, findPerson(instance, account.user_id)),
        );
        if (!sales.length) throw nothingFound();
        return listOf(
          sales.map(({ account, purchase }) => {
            // The row's `user_purchased_store_item_id` is the value that `refund` expects in its
            // query. For the gender, the avatar's comes first, and the person's own is put into
            // lower case as a fallback.
            const { user_id, name, login, gender } = findPerson(instance, account.user_id);
            return {
              user_purchased_store_item_id: purchase.user_purchased_store_item_id,
              item_id,
              user: { user_id, name, login, gender: account.avatar?.gender ?? gender?.toLowerCase() },
              item: { item_id, thumb_url, category: { category_id } },
              purchase_date: purchase.purchase_date,
            };
          }),
        );
      },
      'DELETE /api/:customerId/users/:userId/items/store/:itemId': refund,
    },
  },
};
