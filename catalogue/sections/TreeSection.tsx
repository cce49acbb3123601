/*
 * Shows the tree with its full set of actions, as a blocked chooser, with 2000 nodes and without
 * data. The trees get flat lists in which a row names its parent by id, and FIELDS tells them
 * which properties to read. The handlers do nothing, so the data stays as it is whatever is
 * clicked.
 */
import { Treeview } from '~/shell/ui/tree/Treeview';
import { Case } from '../Case';

/**
 * Two roots, 1 and 2, have null as their parent. The deepest branch is 1, 12, 31. Group 33 is the
 * inactive one, for the options that display the status. The first tree starts with 12 and 31
 * selected but not their relatives 32 and 33, so a parent is ticked without all its children.
 */
const GROUPS = [
  { group_id: 1, name: 'Aurora Varejo', parent_group_id: null, status: true },
  { group_id: 12, name: 'Comercial', parent_group_id: 1, status: true },
  { group_id: 31, name: 'Vendas Sul', parent_group_id: 12, status: true },
  { group_id: 32, name: 'Vendas Nordeste', parent_group_id: 12, status: true },
  { group_id: 33, name: 'Vendas por telefone', parent_group_id: 12, status: false },
  {
    group_id: 14,
    name: 'Logística e distribuição para todas as lojas da região',
    parent_group_id: 1,
    status: true,
  },
  { group_id: 41, name: 'Centro de distribuição', parent_group_id: 14, status: true },
  { group_id: 2, name: 'Parceiros', parent_group_id: null, status: true },
];
/**
 * Makes 500 roots with three children each. Index 4 is a root with id 5; the indexes 5, 6 and 7
 * get 5 as their parent, for example 6 - 2 + 1.
 */
const THOUSANDS = Array.from({ length: 2000 }, (_, index) => ({
  group_id: index + 1,
  name: `Equipe ${index + 1}`,
  parent_group_id: index % 4 ? index - (index % 4) + 1 : null,
}));
/**
 * Spread into each tree, so these names must match the properties of both GROUPS and THOUSANDS.
 */
const FIELDS = { keyField: 'group_id', parentKeyField: 'parent_group_id', labelField: 'name' };
const act = () => {};

export const title = 'Tree view';

export default function TreeSection() {
  return (
    <>
      <Case title="Groups to tick, open, edit and delete">
        <Treeview
          {...FIELDS}
          data={GROUPS}
          title="Grupos"
          testId="Groups"
          selected={GROUPS.filter(({ group_id }) => [12, 31].includes(group_id))}
          checkAction={act}
          propagateCheckToChildren
          defaultAction={act}
          editAction={act}
          addAction={act}
          deleteAction={act}
          hideDeleteActionButton={[1]}
          hideCheckActionButton={[1]}
          onAdd={act}
          enableSearch
          displayStatus
          showInactiveGroupsOnRed
        />
      </Case>
      <Case title="Groups to choose, blocked">
        <Treeview
          {...FIELDS}
          data={GROUPS}
          title="Disponíveis"
          hideIdColumn
          selectAction={act}
          disabled
          enableSearch
        />
      </Case>
      <Case title="Thousands of nodes">
        <div style={{ maxHeight: '20rem', overflow: 'auto' }}>
          <Treeview
            {...FIELDS}
            data={THOUSANDS}
            title="Equipes"
            checkAction={act}
            propagateCheckToChildren
            enableSearch
          />
        </div>
      </Case>
      <Case title="Nothing there">
        <Treeview {...FIELDS} data={[]} title="Escolhidos" hideIdColumn />
      </Case>
    </>
  );
}
