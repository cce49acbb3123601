/*
 * Describes a company with one group and two people and passes it to `smallCompany`. It offers the
 * shared list of reports, with the id of one of them exchanged.
 */
import { REPORTS } from '../reports/reports';
import { settingsOf } from '../world/settings';
import { demoGroup, inGroup } from './groups';
import type { DemoPerson } from './people';
import { smallCompany } from './smallCompany';

const OFFICE = demoGroup(96, 'Escritório');

/** People of Dunmora, a company that can get some reports as PDF. */
export const DUNMORA_PEOPLE: DemoPerson[] = [
  {
    user_id: 961,
    name: 'Cléa Duarte',
    login: 'clea',
    gender: 'F',
    profile_adm_id: 1,
    is_default: true,
    groups: inGroup(OFFICE),
    shows: 'our own people’s account at a company with reports as PDF',
  },
  { user_id: 962, name: 'Abel Nogueira', login: 'abel', gender: 'M', groups: inGroup(OFFICE) },
];

const OF_GROUPS = 15;
const AS_PDF = 12139;

/**
 * The report with id 15 appears here under 12139 and keeps its other fields and its position. It
 * is copied rather than changed, because `REPORTS` is shared and a changed id would show wherever
 * else the list is used.
 */
export const createDunmora = (now: Date) =>
  smallCompany(
    {
      customer_id: 'dunmora',
      name: 'Dunmora',
      settings: settingsOf({ enable_new_version_of_administrative_area: true }),
      groups: [OFFICE],
      reports: REPORTS.map((report) => (report.id === OF_GROUPS ? { ...report, id: AS_PDF } : report)),
    },
    DUNMORA_PEOPLE,
    now,
  );
