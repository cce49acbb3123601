/*
 * Serves and saves the avatars that people dress with items from the wardrobe. Two handlers read:
 * one sends what a person wears, the other what that person could wear. Two handlers write, and
 * both end in `keepAvatar`, which stores the picture, points `thumb` at it and replaces the
 * account's avatar. The client draws the picture and sends it with the item list, so each save
 * checks the items and takes the picture as sent.
 */
import type { Call, Family } from '../kit/family';
import { safeTypeOf } from '../kit/fileStore';
import { type LegacyValue, legacyDocument } from '../kit/legacyDocument';
import { refuse } from '../kit/refusal';
import { unlockAchievements } from '../world/achievements';
import {
  AVATAR_CATEGORIES,
  type AvatarGender,
  avatarCategory,
  CLOTHES,
  companionsOf,
  ITEM_PATH,
  nameIn,
} from '../world/avatarCatalogue';
import { type Avatar, avatarGender, avatarItemsOf, checkedItems } from '../world/avatars';
import { accountOf, findPerson, ownRecord, type Person } from '../world/people';
import { findEnvironment } from '../world/standings';
import { buy, mayRefund, mayWear } from '../world/store';
import { PRODUCTS, wardrobeItem, wardrobeOf } from '../world/storeItems';

/**
 * Finds the owner of an avatar. Administrators who may refund a purchase can change the buyer's avatar,
 * because the refund takes the item off.
 */
function undressed(call: Call, userId: string): Person {
  const buyer = findPerson(call.instance, userId);
  return mayRefund(call.instance, call.person, buyer) ? buyer : ownRecord(call, userId);
}

/** Sends a person's avatar, or the initial avatar if the request names nobody. */
function getAvatar(call: Call) {
  const { instance, query, person } = call;
  const userId = query.get('userId');
  // A missing id and the id `0` both mean nobody. The owner is then undefined, and the requested
  // gender is all that `avatarItemsOf` has to go on.
  const owner = userId && userId !== '0' ? accountOf(instance, undressed(call, userId)) : undefined;
  const items = avatarItemsOf(owner, avatarGender(query.get('gender'))).map(({ id, color }) => {
    const item = wardrobeItem(instance, id);
    return {
      idItem: id,
      name: nameIn(item.names, person.language_id),
      idCategory: item.category,
      nivel: avatarCategory(item.category).level,
      positionY: 0,
      key: item.key,
      color,
      display: true,
      itemPath: item.path ?? ITEM_PATH,
    };
  });
  return legacyDocument({ AVATAR: { ITEM: items } });
}

/**
 * Name of the "wear nothing" choice in each language.
 */
const NOTHING: Record<string, string> = { 'pt-BR': 'Sem', 'en-US': 'None', 'es-ES': 'Sin' };

/** Items that a person can put on: free ones and those that the person owns. */
function getAvatarItems(call: Call) {
  const { instance, query } = call;
  const person = ownRecord(call, query.get('userId'));
  const account = accountOf(instance, person);
  const gender: AvatarGender = avatarGender(query.get('gender'));
  // Names appear in the language of the caller, who may differ from the person whose items are
  // listed.
  const { language_id: language } = call.person;
  // Companion items are left out here because they aren't chosen by themselves; `companionsOf`
  // adds them to the item they go with.
  const offered = wardrobeOf(instance).filter(
    (item) => item.genders.includes(gender) && !item.isCompanion && mayWear(account, item),
  );
  // A category without a single offered item is dropped, both from the list of categories and from
  // the sections built below.
  const categories = AVATAR_CATEGORIES.filter(({ id }) => offered.some(({ category }) => category === id));
  const root: Record<string, LegacyValue> = {
    CATEGORIAS: {
      CATEGORIA: categories.map(({ id, names, level, palette }) => ({
        idCategory: id,
        description: nameIn(names, language),
        nivel: level,
        positionY: 0,
        color: palette[0],
      })),
    },
  };
  // Each category gets its own section under its id in capitals, next to `CATEGORIAS`: an id `hat`
  // would become `HAT`.
  for (const { id, palette, isOptional } of categories) {
    const items = offered
      .filter(({ category }) => category === id)
      .map((item) => ({
        idItem: item.id,
        name: nameIn(item.names, language),
        key: item.key,
        itemPath: item.path ?? ITEM_PATH,
        ...companionsOf(item, language),
      }));
    // Stands for taking the category's item off. Only optional categories offer it, always as the
    // first entry.
    const none = { idItem: 0, name: NOTHING[language], key: 'remove', itemPath: ITEM_PATH };
    root[id.toUpperCase()] = {
      ITEM: isOptional ? [none, ...items] : items,
      PALETA: { COLOR: palette.map((value) => ({ value })) },
    };
  }
  return legacyDocument(root);
}

/**
 * Fields of both POST routes. Form values arrive as text, so `using` is compared with the word
 * `true`, and anything else means taking off.
 */
interface AvatarForm {
  avatar64?: string;
  userId?: string;
  xmlData?: string;
  gender?: string;
  genderDescription?: string;
  itemId?: string;
  competitionId?: string;
  using?: string;
}

/** Decodes a PNG sent as a data URL. */
function pictureFrom({ avatar64 = '' }: AvatarForm): Buffer {
  // The `s` flag lets the content contain line breaks. Without a match the fallback `[]` leaves
  // `content` undefined, which ends in the refusal.
  const [, content] = avatar64.match(/^data:image\/png;base64,(.+)$/s) ?? [];
  if (!content) throw refuse(400, 'Envie a imagem do avatar.');
  return Buffer.from(content, 'base64');
}

/**
 * Last step of both saves. It checks nothing itself, so callers must have checked the items and
 * decoded the picture first.
 */
function keepAvatar({ instance, files, clock }: Call, person: Person, picture: Buffer, avatar: Avatar) {
  // The time in the name gives a later save a new address, so a browser doesn't keep showing the
  // old picture from its cache.
  const path = `${instance.customer_id}/avatares/${person.user_id}-${clock.now().getTime()}.png`;
  files.save(path, picture, safeTypeOf(path));
  // Stored with the literal placeholder `{origin}`, so the record isn't tied to one host.
  person.thumb = `{origin}/files/${path}`;
  accountOf(instance, person).avatar = avatar;
  return legacyDocument({ RETURN: { sucess: true, url: person.thumb } });
}

function setAvatar(call: Call) {
  const { instance, clock } = call;
  const form = call.body<AvatarForm>();
  const person = ownRecord(call, form.userId);
  // The arguments are worked out before `keepAvatar` runs, so a bad picture or item list is
  // refused before a file is written or the person changes.
  const answer = keepAvatar(call, person, pictureFrom(form), {
    gender: avatarGender(form.gender),
    gender_description: form.genderDescription?.trim() ?? '',
    items: checkedItems(instance, accountOf(instance, person), form.xmlData),
  });
  // Comes after the save, so that achievements are judged with the new avatar in place.
  unlockAchievements({ instance, person, now: clock.now() });
  return answer;
}

/**
 * Puts an item from the store on, after buying it if necessary, or takes it off. Products aren't worn, only
 * bought.
 */
function setAvatarItems(call: Call) {
  const { world, instance, clock } = call;
  const { itemId = '', ...form } = call.body<AvatarForm>();
  const isPuttingOn = form.using === 'true';
  // Putting on may cost the person something, so it goes through `ownRecord`. Taking off also
  // admits an administrator who may refund the buyer.
  const person = isPuttingOn ? ownRecord(call, form.userId) : undressed(call, form.userId ?? '');
  const account = accountOf(instance, person);
  const now = clock.now();
  // Kept as a function because two branches below need it at different moments: at once for
  // products, and after all checks for wearable items.
  const purchase = () => {
    const environment = findEnvironment(instance, form.competitionId ?? '');
    buy({ world, instance, person, environment, now }, itemId);
    unlockAchievements({ instance, person, now });
  };
  const item = instance.store_items.find(({ item_id }) => String(item_id) === itemId);
  // Products have no place on the avatar, so this branch comes before the picture is read and
  // needs none. Taking a product off changes nothing and still reports success.
  if (item?.category_id === PRODUCTS) {
    if (isPuttingOn) purchase();
    return legacyDocument({ RETURN: { sucess: true, url: person.thumb } });
  }
  const picture = pictureFrom(form);
  // Check the avatar before the purchase, so that nobody pays for an avatar that can't be saved.
  const items = checkedItems(instance, account, form.xmlData, isPuttingOn ? itemId : undefined);
  // `items` is the whole outfit after the change, as the client sent it. At least one piece of
  // clothing must remain: taking off one of two clothes passes, taking off the last one is
  // refused.
  const isDressed = items.some(({ id }) => wardrobeItem(instance, id).category === CLOTHES);
  if (!isPuttingOn && !isDressed) throw refuse(400, 'Roupas não podem ser retiradas.');
  // Free items and items already owned pass `mayWear`, so they aren't bought again.
  if (isPuttingOn && !mayWear(account, wardrobeItem(instance, itemId))) purchase();
  // A person without a saved avatar gets the gender from their own record and an empty
  // description.
  const { gender = avatarGender(person.gender?.toLowerCase()), gender_description = '' } =
    account.avatar ?? {};
  return keepAvatar(call, person, picture, { gender, gender_description, items });
}

export const avatars: Family = {
  people: {
    'GET /ws/getAvatar.aspx': getAvatar,
    'GET /ws/getAvatarItems.aspx': getAvatarItems,
    'POST /ws/SetAvatar.aspx': setAvatar,
    'POST /ws/SetAvatarItems.aspx': setAvatarItems,
  },
};
