/** The service wants the id of such a text under a name of its own, too, and to be told whether it is the first. */
export const sentText = <Text extends object>(text: Text, idName: string, id: number | undefined) => ({
  ...text,
  [idName]: id ?? '',
  isPostMethod: !id,
});
