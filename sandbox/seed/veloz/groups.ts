/*
 * Builds the tree of groups by number: the third argument of demoGroup is the id of the parent,
 * null for the root, and parents are listed before their children. The order of VELOZ_GROUPS also
 * matters to staff.ts, which walks the list to hand out consecutive user ids. Moving a group that
 * has staff therefore changes which ids belong to it.
 */
import { demoGroup } from '../groups';

/**
 * Records the creator as the last one to update, too. The text can be a user id, as '302', or a
 * plain label, as 'Importação'.
 */
const by = (created_by: string) => ({ created_by, updated_by: created_by });

export const COMPANY = demoGroup(20, 'Veloz Logística', null, { is_default: true });
export const ROAD = demoGroup(21, 'Operação rodoviária', 20, { ...by('302'), color: 'C2410C' });
export const HUB = demoGroup(22, 'Centro de distribuição', 20, { ...by('302'), color: '0F766E' });

/** The company's groups, from the whole company down to its local branches, such as "Base Curitiba". */
export const VELOZ_GROUPS = [
  COMPANY,
  ROAD,
  HUB,
  demoGroup(23, 'Regionais', 20, { ...by('302'), color: '142C6E' }),
  demoGroup(24, 'Sul', 23, { color: '3563DF' }),
  demoGroup(25, 'Base Curitiba', 24, { color: '1D4ED8' }),
  demoGroup(26, 'Base Joinville', 24, { color: 'FFD23F', color2: '3A2C00' }),
  demoGroup(27, 'Base Lages', 24, { status: false }),
  demoGroup(28, 'Sudeste', 23),
  demoGroup(29, 'Base Campinas', 28, by('Importação')),
  demoGroup(30, 'Base Betim', 28, by('Importação')),
  demoGroup(31, 'Base Santos', 28, by('Importação')),
  demoGroup(32, 'Nordeste', 23),
  demoGroup(33, 'Base Recife', 32),
  demoGroup(34, 'Base Salvador', 32),
  demoGroup(35, 'Recebimento', 22),
  demoGroup(36, 'Expedição', 22),
  demoGroup(37, 'Escritório central', 20),
  demoGroup(38, 'Recursos humanos', 37),
  demoGroup(39, 'Tecnologia', 37),
];
