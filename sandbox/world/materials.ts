/*
 * Resolves complementary materials of one instance's environments to places in the file store.
 * Lookups go from an id to the material and its environment, because the storage path needs the
 * customer, the competition and the file name. Copying relies on the same path rule to find the
 * old files and place the new ones.
 */
import type { FileStore } from '../kit/fileStore';
import { nothingFound } from '../kit/refusal';
import type { Environment, Material } from './environments';
import type { Instance } from './instance';
import { nextId, type World } from './world';

const placeOf = ({ customer_id }: Instance, { record }: Environment, name: string) =>
  `${customer_id}/materialcomplementar/competition${record.competition_id}/${name}`;

/**
 * Ids are compared as text, so "7" finds material 7 but "07" doesn't. Without a match it throws,
 * so callers never get undefined.
 */
export function findMaterial({ environments }: Instance, id: string) {
  for (const environment of environments) {
    const material = environment.complementary_materials.find(
      ({ complementary_material_id }) => String(complementary_material_id) === id,
    );
    if (material) return { environment, material };
  }
  throw nothingFound();
}

export function materialPath(instance: Instance, id: string): string {
  const { environment, material } = findMaterial(instance, id);
  return placeOf(instance, environment, material.file);
}

/** A material with full addresses in place of file names. */
export function offeredMaterial(instance: Instance, environment: Environment, material: Material) {
  // `{origin}` has no dollar sign, so it stays in the address as literal text.
  const addressOf = (name: string) => `{origin}/files/${placeOf(instance, environment, name)}`;
  const { file, file_name_with_water_mark: marked } = material;
  return { ...material, file: addressOf(file), file_name_with_water_mark: marked && addressOf(marked) };
}

interface Copying {
  world: World;
  instance: Instance;
  files: FileStore;
}

/** Copies a material with its files, because the original files may be deleted. */
export function copyMaterial(
  { world, instance, files }: Copying,
  material: Material,
  from: Environment,
  to: Environment,
): Material {
  for (const name of [material.file, material.file_name_with_water_mark]) {
    // A material without a watermarked file, or a file that can't be read, is skipped without an
    // error.
    const stored = name && files.read(placeOf(instance, from, name));
    if (stored) files.save(placeOf(instance, to, name), stored.bytes, stored.type);
  }
  return { ...material, complementary_material_id: nextId(world) };
}
