import type { Category } from '~/core/environment/categories';
import type { ComplementaryMaterial } from '~/core/environment/complementaryMaterials';
import { sameId } from '~/core/legacy';

interface MaterialGroup {
  /** Undefined for materials without a known category. */
  category?: Category;
  materials: ComplementaryMaterial[];
}

/**
 * Groups materials by category, sorted by name. Materials without a category come first, because they have no
 * heading.
 */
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
