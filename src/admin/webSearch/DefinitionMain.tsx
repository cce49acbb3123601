/*
 * Shows only the first result's title, or an empty paragraph without results.
 */
import type { FoundListProps } from './robotTabs';

export const DefinitionMain = ({ found }: FoundListProps) => <p>{found[0]?.title}</p>;
