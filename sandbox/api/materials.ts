/*
 * Manages the complementary materials of environments and the categories that they can belong to.
 * Materials live inside their environment, whereas categories belong to the company and are linked
 * only by `category_id`. That is why a changed material is first looked up together with its
 * environment, and why deleting a category has to go through the materials of all environments.
 */
import { pick } from 'es-toolkit';
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import type { Material } from '../world/environments';
import type { Category } from '../world/instance';
import { copyMaterial, findMaterial, offeredMaterial } from '../world/materials';
import { findEnvironment } from '../world/standings';
import { nextId } from '../world/world';

/** Fields that editors can change. Clients send 0 for "no category". */
function sentMaterial({ body }: Call) {
  const sent = pick(body<Material>(), ['name', 'file', 'category_id', 'fl_permitir_download']);
  // A name of spaces alone is refused, but an accepted name is stored with any spaces around it.
  if (!sent.name?.trim() || !sent.file) throw refuse(400, 'Informe o nome e o arquivo.');
  // Always sets the category and the download flag, so a change that leaves them out clears the
  // category and forbids the download. The values 0, undefined and an empty string all become
  // `null`, the one value for "no category".
  return {
    ...sent,
    category_id: sent.category_id || null,
    fl_permitir_download: Boolean(sent.fl_permitir_download),
  };
}

function addMaterial(call: Call) {
  const { world, instance, clock, body } = call;
  const environment = findEnvironment(instance, body<{ competition_id: number }>().competition_id);
  const complementary_material_id = nextId(world);
  // `sentMaterial` runs before the push, so an invalid request is refused without leaving an entry
  // behind.
  environment.complementary_materials.push({
    ...sentMaterial(call),
    complementary_material_id,
    file_name_with_water_mark: null,
    send_date: clock.now().toISOString(),
  });
  return new Created({ complementary_material_id });
}

/**
 * Finds a material by its id alone and also returns the environment that holds it, which removing
 * and cloning need.
 */
const named = ({ instance, param }: Call) => findMaterial(instance, param('materialId'));

function changeMaterial(call: Call) {
  const { material } = named(call);
  const sent = sentMaterial(call);
  // The copy with a watermark is outdated once the material has another file.
  if (sent.file !== material.file) material.file_name_with_water_mark = null;
  // Changes the record in place, and only after the comparison above, which needs the old file.
  Object.assign(material, sent);
}

function removeMaterial(call: Call) {
  const { environment, material } = named(call);
  // Compares the objects themselves, which works because `named` returns the very entry of this
  // list.
  environment.complementary_materials = environment.complementary_materials.filter((one) => one !== material);
}

/**
 * Copies a material into the environment named in the path. The source is found through the
 * material, so the request doesn't have to name it. `copyMaterial` supplies the new id, and the
 * copy gets the current time as its own sending date.
 */
function cloneMaterial(call: Call) {
  const { environment, material } = named(call);
  const target = findEnvironment(call.instance, call.param('competitionId'));
  const copy = copyMaterial(call, material, environment, target);
  target.complementary_materials.push({ ...copy, send_date: call.clock.now().toISOString() });
  return new Created({ complementary_material_id: copy.complementary_material_id });
}

const ofType = ({ instance, param }: Call) =>
  instance.categories.filter(({ entity_type_id }) => entity_type_id === param('typeId'));

/**
 * Both the type and the id in the path have to match, so a category requested under another type
 * isn't found. Ids are compared as strings because those in the path are text.
 */
function namedCategory(call: Call): Category {
  const category = ofType(call).find(({ category_id }) => String(category_id) === call.param('categoryId'));
  if (!category) throw nothingFound();
  return category;
}

/**
 * Fields that the request leaves out stay out of the result, so a change keeps their old values,
 * unlike `sentMaterial`, which resets some.
 */
const sentCategory = ({ body }: Call) => pick(body<Category>(), ['name', 'description', 'order', 'status']);

/** Deletes a category. Its materials stay, without a category. */
function removeCategory(call: Call) {
  const category = namedCategory(call);
  const { instance } = call;
  // `category` still holds the record after it has left the list, and the loop below needs its id.
  instance.categories = instance.categories.filter((one) => one !== category);
  for (const material of instance.environments.flatMap((one) => one.complementary_materials)) {
    // Without this, materials would keep pointing to an id that no category has any more. `null`
    // is the same value that `sentMaterial` stores for "no category".
    if (material.category_id === category.category_id) material.category_id = null;
  }
}

export const materials: Family = {
  people: {
    'GET /api/:customerId/complementarymaterials/competitions/:competitionId': ({ instance, param }) => {
      const environment = findEnvironment(instance, param('competitionId'));
      return listOf(
        environment.complementary_materials.map((one) => offeredMaterial(instance, environment, one)),
      );
    },
    'GET /api/:customerId/categories/types/:typeId': (call) => listOf(ofType(call)),
  },

  administrators: {
    'GET /api/:customerId/complementarymaterials': ({ instance }) =>
      listOf(
        instance.environments.flatMap(({ record: { competition_id }, complementary_materials }) =>
          complementary_materials.map(({ complementary_material_id, name }) => ({
            complementary_material_id,
            name,
            competition_id,
          })),
        ),
      ),
  },

  editors: {
    'matcomp/edit': {
      'GET /api/:customerId/complementarymaterials/:materialId': (call) => {
        // A material doesn't say where it belongs, so the id of its environment is added to a
        // copy.
        const { environment, material } = named(call);
        return { result: { ...material, competition_id: environment.record.competition_id } };
      },
      'POST /api/:customerId/complementarymaterials': addMaterial,
      'PUT /api/:customerId/complementarymaterials/:materialId': changeMaterial,
      'DELETE /api/:customerId/complementarymaterials/:materialId': removeMaterial,
      'POST /api/:customerId/complementaryMaterials/:materialId/clone/competitions/:competitionId':
        cloneMaterial,
    },
    'category/edit': {
      'GET /api/:customerId/categories/:categoryId/types/:typeId': (call) => ({
        result: namedCategory(call),
      }),
      'POST /api/:customerId/categories/types/:typeId': (call) => {
        const category_id = nextId(call.world);
        const entity_type_id = call.param('typeId');
        // The id and the type come after the sent fields. The type is the one in the path, under
        // which `ofType` will list the category.
        call.instance.categories.push({ ...sentCategory(call), category_id, entity_type_id });
        return new Created({ category_id });
      },
      'PUT /api/:customerId/categories/:categoryId/types/:typeId': (call) => {
        Object.assign(namedCategory(call), sentCategory(call));
      },
      'DELETE /api/:customerId/categories/:categoryId/types/:typeId': removeCategory,
    },
  },
};
