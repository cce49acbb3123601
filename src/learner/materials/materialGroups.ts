import type { Category } from '~/core/environment/categories';
import type { ComplementaryMaterial } from '~/core/environment/complementaryMaterials';
import { sameId } from '~/core/legacy';

interface MaterialGroup {
  /** none for what stands in no known category */
  category?: Category;
  materials: ComplementaryMaterial[];
}

/** Materials by category in the order of their names. Those without one come first, where no heading claims them. */
export function materialGroups(materials: ComplementaryMaterial[], categories: Category[]): MaterialGroup[] {
  const isOf =
    ({ categoryId }: Category) =>
    (material: ComplementaryMaterial) =>
      sameId(material.categoryId, categoryId);
  const others = materials.filter((material) => !categories.some((category) => isOf(category)(material)));
  const groups = categories
    .map((category) => ({ category, materials: materials.filter(isOf(category)) }))
    .filter((group) => group.materials.length > 0)
    .toSorted((one, other) => one.category.name.localeCompare(other.category.name));
  return others.length > 0 ? [{ materials: others }, ...groups] : groups;
}
