import type { AllowListEntry } from '../../src/admin/allowList/allowList';
import type { TargetAudience } from '../../src/admin/audience/targetAudiences';
import type { Theme } from '../../src/admin/environments/themes';
import type { LanguageId } from '../../src/core/translation/languages';
import type { AttributeGroup } from './attributes';
import type { Connections } from './connections';
import type { DownloadLog } from './downloadLogs';
import type { Environment } from './environments';
import type { Group } from './groups';
import type { Learning } from './learning';
import type { PartnerMember } from './partners';
import type { Account, Person } from './people';
import type { StoredKey } from './registerKeys';
import type { StoredReportFilter } from './reportFilters';
import type { Report } from './reports';
import type { AdminProfile } from './rights';
import type { Setting } from './settings';
import type { StoreItem } from './storeItems';
import type { IssuedCertificate } from './userCertificates';

/** A company and everything that is its own: a request can only reach what its instance holds. */
export interface Instance extends Learning {
  customer_id: string;
  name: string;
  is_active: boolean;
  /** host names of the company's own; `*` stands for any text */
  hosts: string[];
  /** file names below the company's `custom` folder, empty for none */
  logo: {
    logo_id: number;
    name: string;
    profile_logo: string;
    background_login: string;
    favicon_instance: string;
  };
  colors: { key: string; value: string }[];
  settings: Setting[];
  system_settings: Setting[];
  platforms: Platform[];
  /** what its administrators have set up of them */
  connections?: Connections;
  privacy_policy: PrivacyPolicy | null;
  token_information: TokenInformation;
  client_application: { client_application_id: string; secret: string };
  /** the company's own wording of single texts */
  labels: Partial<Record<LanguageId, Record<string, string>>>;
  /** in which it offers the platform; all of them without it */
  languages?: string[];
  /** environment themes of this company alone */
  themes?: Theme[];
  groups: Group[];
  /** sets of permissions that its administrators hold */
  admin_profiles: AdminProfile[];
  reports: Report[];
  /** once one was saved */
  report_filters?: StoredReportFilter[];
  /** with which people sign up from other sites */
  register_keys: StoredKey[];
  attribute_groups: AttributeGroup[];
  target_audiences: TargetAudience[];
  audiences_applied_at?: string;
  /** addresses from which the platform may be used, once the company says so */
  allow_list: AllowListEntry[];
  /** offered in the registration form */
  email_domains: string[];
  activation_tokens: { token: string; user_id: number; is_used: boolean }[];
  people: Person[];
  accounts: Account[];
  /** from people who lost the authenticator app; undecided while `approved` is null */
  authenticator_requests: AuthenticatorRequest[];
  environments: Environment[];
  categories: Category[];
  certificates: Certificate[];
  issued_certificates: IssuedCertificate[];
  download_logs: DownloadLog[];
  partner_members: PartnerMember[];
  /** what its stores sell and its achievements give */
  store_items: StoreItem[];
}

/** Sorts records of one kind, "MC" for materials. */
export interface Category {
  category_id: number;
  entity_type_id: string;
  name: string;
  description: string;
  order: number;
  status: boolean;
}

interface AuthenticatorRequest {
  authorized_user_totp_id: number;
  user_id: number;
  registration_date: string;
  approved: boolean | null;
}

/** The picture and text of a certificate, before a name is put into it. */
export interface Certificate {
  certificate_id: number;
  name: string;
  title: string;
  text: string;
  background_url: string;
  verse_background_url: string;
  enable_qrcode: boolean;
  /** 1 to 8 */
  qrcode_position_id: number;
  is_default: boolean;
  status: boolean;
}

/** An outside service that the company is connected to. */
export interface Platform {
  integration_type_id: string;
  platform_id: string;
  url?: string;
  client_id?: string;
  tenant?: string;
  authorization_url?: string;
}

export interface PrivacyPolicy {
  privacy_policy_id: number;
  customer_id: string;
  banner_text: string;
  policy_text: string;
  status: boolean;
  /** hours until the banner comes back */
  time_to_show_banner: number;
  registration_date: string;
  last_update_date: string;
}

export interface TokenInformation {
  token: string;
  customer_category_id: string;
  registration_date: string;
  ranking_view_type_id: 'cache' | 'real_time';
  update_ranking_internal_in_minutes: number;
  without_group_and_track: boolean;
}

export const sameInstance = (one: string | undefined, other: string | undefined) =>
  one !== undefined && one.toLowerCase() === other?.toLowerCase();

const hostPattern = (host: string) =>
  new RegExp(`^${host.replace(/[.\\+?^${}()|[\]]/g, '\\$&').replaceAll('*', '.*')}$`, 'i');

export const findByHost = (instances: Instance[], host: string) =>
  instances.find(({ hosts }) => hosts.some((registered) => hostPattern(registered).test(host)));
