/*
 * Shows the data table in several set-ups, from a paged one with an editor to 10,000 rows at once,
 * and a separate pagination bar. The rows are computed from their index, so they are the same on
 * each load. They are built once at module level, and the component keeps just the deleted rows
 * and the page of the separate bar.
 */
import { useState } from 'react';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Pagination } from '~/shell/ui/table/Pagination';
import { Table } from '~/shell/ui/table/Table';
import type { TableColumns } from '~/shell/ui/table/types';
import { Case } from '../Case';

const FIRST = ['Ana', 'João', 'Beatriz', 'Caio', 'Débora', 'Élcio', 'Fernanda', 'Gustavo', 'Íris', 'Otávio'];
const LAST = ['da Silva', 'Araújo', 'Nogueira', 'Santos', 'Brandão', 'Queiroz', 'Tavares'];
const GROUPS = ['Comercial', 'Atendimento', 'Logística', 'Recursos Humanos', 'Tecnologia'];

const person = (index: number) => {
  const name = `${FIRST[index % FIRST.length]} ${LAST[(index * 3) % LAST.length]}`;
  return {
    id: index + 1,
    name,
    email: `${name.split(' ')[0]?.toLowerCase()}.${index + 1}@aurora.example`,
    group: GROUPS[(index * 7) % GROUPS.length],
    points: (index * 7919) % 10_000,
    status: index % 4 === 3 ? 'Inativo' : 'Ativo',
    remove: '',
  };
};
type Person = ReturnType<typeof person>;

const people = (count: number) => Array.from({ length: count }, (_, index) => person(index));

/**
 * The texts compared under status must stay equal to those that person() writes, or the labels
 * lose their class.
 */
const COLUMNS: TableColumns<Person> = {
  id: { label: '#' },
  name: { label: 'Nome', wrap: false },
  email: { label: 'E-mail', wrap: false },
  group: { label: 'Grupo' },
  points: { label: 'Pontos' },
  status: {
    label: 'Status',
    customClass: [{ 'label-light': { equal: 'Ativo' } }, { 'label-danger': { equal: 'Inativo' } }],
  },
  remove: {
    label: '',
    iconType: 'trash-alt',
    tooltipOn: 'Excluir',
    tooltipOff: 'Só pessoas ativas podem ser excluídas',
    disableDependence: 'status',
  },
};

/**
 * Must stay outside the component. Deleted rows are recognised by identity, and people() creates
 * new objects on each call, so a list rebuilt on every render would bring them back.
 */
const LONG = people(10_000);
const PAGED = people(240);
const SHORT = people(5);
const NOTED = people(60);

/**
 * Uses the row's id to give the fields distinct element ids. The 60 rows of its table also have
 * distinct names, and therefore distinct labels.
 */
const Note = ({ data }: { data: Person }) => (
  <InputText id={`note-${data.id}`} ariaLabel={`Nota de ${data.name}`} />
);

export const title = 'Data table and pagination';

export default function TableSection() {
  const [page, setPage] = useState(5);
  // Holds the row objects that were deleted in the first table. PAGED itself isn't changed, so
  // they return when the component is mounted anew.
  const [removed, setRemoved] = useState<Person[]>([]);
  return (
    <>
      <Case title="Pages, sorting, filters, selection and an editor">
        <Table
          data={PAGED.filter((row) => !removed.includes(row))}
          columns={COLUMNS}
          keyField="id"
          testId="People"
          pageCount={10}
          hasCheckbox
          hasEditButton
          editCmd="user/edit"
          editParams={{ userId: 'id' }}
          allowSort
          allowFilter
          deletePermanentlyAction={(_, row) => setRemoved([...removed, row])}
        />
      </Case>
      <Case title="10,000 rows at once">
        <Table data={LONG} columns={COLUMNS} keyField="id" testId="Long" hasCheckbox allowSort allowFilter />
      </Case>
      <Case title="60 rows with a field">
        <Table
          data={NOTED}
          columns={{
            id: { label: '#' },
            name: { label: 'Nome' },
            points: { label: 'Nota', component: Note },
          }}
          keyField="id"
          testId="Noted"
        />
      </Case>
      <Case title="On a phone" isNarrow>
        <Table data={SHORT} columns={COLUMNS} keyField="id" nameField="name" hasCheckbox allowSort />
      </Case>
      <Case title="Rows in an order of their own">
        <Table
          data={SHORT}
          columns={{ name: { label: 'Nome' }, group: { label: 'Grupo' } }}
          keyField="id"
          allowDragDrop
          onAddChild={() => {}}
          titleOnAddChild="Adicionar"
        />
      </Case>
      <Case title="One choice">
        <Table
          data={SHORT}
          columns={{ name: { label: 'Nome' }, email: { label: 'E-mail' } }}
          keyField="id"
          hasRadio
        />
      </Case>
      <Case title="Pages of another list">
        <Pagination currentPage={page} totalPages={10} onPageChange={setPage} />
      </Case>
    </>
  );
}
