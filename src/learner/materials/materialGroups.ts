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
  const sorted = categories.toSorted((one, other) => one.name.localeCompare(other.name));
  const groups: MaterialGroup[] = [
    { materials: materials.filter((material) => !categories.some((category) => isOf(category)(material))) },
    ...sorted.map((category) => ({ category, materials: materials.filter(isOf(category)) })),
  ];
  return groups.filter((group) => group.materials.length > 0);
}
