import type { Call, Family } from '../kit/family';
import { type LegacyValue, legacyDocument } from '../kit/legacyDocument';
import { refuse } from '../kit/refusal';
import {
  AVATAR_CATEGORIES,
  AVATAR_ITEMS,
  type AvatarGender,
  avatarCategory,
  avatarItem,
  companionsOf,
  ITEM_PATH,
  nameIn,
} from '../world/avatarCatalogue';
import { type Avatar, avatarGender, avatarItemsOf, checkedItems } from '../world/avatars';
import { accountOf, ownRecord, type Person } from '../world/people';
import { buyItem, buyProduct, findProduct, mayWear } from '../world/store';

/** The avatar of the person that the address names, or without one ("0") what everybody begins with. */
function getAvatar(call: Call) {
  const { instance, query, person } = call;
  const userId = query.get('userId');
  const owner = userId && userId !== '0' ? accountOf(instance, ownRecord(call, userId)) : undefined;
  const items = avatarItemsOf(owner, avatarGender(query.get('gender'))).map(({ id, color }) => {
    const item = avatarItem(id);
    return {
      idItem: id,
      name: nameIn(item.names, person.language_id),
      idCategory: item.category,
      nivel: avatarCategory(item.category).level,
      positionY: 0,
      key: item.key,
      color,
      display: true,
      itemPath: ITEM_PATH,
    };
  });
  return legacyDocument({ AVATAR: { ITEM: items } });
}

const NOTHING: Record<string, string> = { 'pt-BR': 'Sem', 'en-US': 'None', 'es-ES': 'Sin' };

/** What somebody can choose from: what is free and what they have bought. */
function getAvatarItems(call: Call) {
  const { instance, query } = call;
  const person = ownRecord(call, query.get('userId'));
  const account = accountOf(instance, person);
  const gender: AvatarGender = avatarGender(query.get('gender'));
  const { language_id: language } = call.person;
  const offered = AVATAR_ITEMS.filter(
    (item) => item.genders.includes(gender) && !item.isCompanion && mayWear(account, item),
  );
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
  for (const { id, palette, isOptional } of categories) {
    const items = offered
      .filter(({ category }) => category === id)
      .map((item) => ({
        idItem: item.id,
        name: nameIn(item.names, language),
        key: item.key,
        itemPath: ITEM_PATH,
        ...companionsOf(item, language),
      }));
    const none = { idItem: 0, name: NOTHING[language], key: 'remove', itemPath: ITEM_PATH };
    root[id.toUpperCase()] = {
      ITEM: isOptional ? [none, ...items] : items,
      PALETA: { COLOR: palette.map((value) => ({ value })) },
    };
  }
  return legacyDocument(root);
}

interface AvatarForm {
  avatar64?: string;
  userId?: string;
  xmlData?: string;
  gender?: string;
  genderDescription?: string;
  itemId?: string;
  using?: string;
}

/** A picture comes as a data address. */
function pictureFrom({ avatar64 = '' }: AvatarForm): Buffer {
  const [, content] = avatar64.match(/^data:image\/png;base64,(.+)$/s) ?? [];
  if (!content) throw refuse(400, 'Envie a imagem do avatar.');
  return Buffer.from(content, 'base64');
}

/** Keeps how somebody looks from now on. */
function keepAvatar({ instance, files, clock }: Call, person: Person, picture: Buffer, avatar: Avatar) {
  const path = `${instance.customer_id}/avatares/${person.user_id}-${clock.now().getTime()}.png`;
  files.save(path, picture);
  person.thumb = `{origin}/files/${path}`;
  accountOf(instance, person).avatar = avatar;
  return legacyDocument({ RETURN: { sucess: true, url: person.thumb } });
}

function setAvatar(call: Call) {
  const form = call.body<AvatarForm>();
  const person = ownRecord(call, form.userId);
  return keepAvatar(call, person, pictureFrom(form), {
    gender: avatarGender(form.gender),
    gender_description: form.genderDescription?.trim() ?? '',
    items: checkedItems(accountOf(call.instance, person), form.xmlData),
  });
}

/** Puts on an item of the store, which may have to be bought first, or takes it off. Products change no avatar. */
function setAvatarItems(call: Call) {
  const form = call.body<AvatarForm>();
  const person = ownRecord(call, form.userId);
  const account = accountOf(call.instance, person);
  const customer = { instance: call.instance, account, now: call.clock.now() };
  const product = findProduct(call.instance, form.itemId);
  if (product) {
    buyProduct(customer, product);
    return legacyDocument({ RETURN: { sucess: true, url: person.thumb } });
  }
  const picture = pictureFrom(form);
  const isPuttingOn = form.using === 'true';
  if (!isPuttingOn && avatarItem(form.itemId ?? '').category === 'roupa') {
    throw refuse(400, 'Roupas não podem ser retiradas.');
  }
  // Nothing is paid for an avatar that cannot be kept.
  const items = checkedItems(account, form.xmlData, isPuttingOn ? form.itemId : undefined);
  if (isPuttingOn) buyItem(customer, form.itemId ?? '');
  const { gender = avatarGender(person.gender?.toLowerCase()), gender_description = '' } =
    account.avatar ?? {};
  return keepAvatar(call, person, picture, { gender, gender_description, items });
}

/** Avatars composed of items. */
export const avatars: Family = {
  people: {
    'GET /ws/getAvatar.aspx': getAvatar,
    'GET /ws/getAvatarItems.aspx': getAvatarItems,
    'POST /ws/SetAvatar.aspx': setAvatar,
    'POST /ws/SetAvatarItems.aspx': setAvatarItems,
  },
};
