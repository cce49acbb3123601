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
import type { Purchase } from './store';
import type { StoreItem } from './storeItems';
import type { IssuedCertificate } from './userCertificates';

/** A company with all of its data. A request can only reach the data of its instance. */
export interface Instance extends Learning {
  customer_id: string;
  name: string;
  is_active: boolean;
  /** The company's host names; `*` stands for any text. */
  hosts: string[];
  /** File names in the company's `custom` folder; empty for none. */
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
  /** Settings of the outside systems that the company connects. */
  connections?: Connections;
  privacy_policy: PrivacyPolicy | null;
  token_information: TokenInformation;
  client_application: { client_application_id: string; secret: string };
  /** Texts of the interface that the company has reworded. */
  labels: Partial<Record<LanguageId, Record<string, string>>>;
  /** Languages in which the company offers the platform; all if missing. */
  languages?: string[];
  /** Environment themes that only this company has. */
  themes?: Theme[];
  groups: Group[];
  /** Sets of permissions for administrators. */
  admin_profiles: AdminProfile[];
  reports: Report[];
  report_filters?: StoredReportFilter[];
  /** Keys for sign-up forms on other sites. Each key decides which groups and tracks a new person gets. */
  register_keys: StoredKey[];
  attribute_groups: AttributeGroup[];
  target_audiences: TargetAudience[];
  /** When `updateTraining` last ran. */
  training_updated_at?: string;
  /** Network addresses from which people may use the platform, if the company limits them. */
  allow_list: AllowListEntry[];
  /** Domains that the registration form offers for e-mail addresses. */
  email_domains: string[];
  activation_tokens: { token: string; user_id: number; is_used: boolean }[];
  people: Person[];
  accounts: Account[];
  purchases_of_deleted_people: Purchase[];
  /**
   * Requests of people who lost their authenticator app. `approved` is null until an administrator decides.
   */
  authenticator_requests: AuthenticatorRequest[];
  environments: Environment[];
  categories: Category[];
  certificates: Certificate[];
  issued_certificates: IssuedCertificate[];
  download_logs: DownloadLog[];
  partner_members: PartnerMember[];
  /** Items that stores sell and achievements give. */
  store_items: StoreItem[];
}

/** A category for content of one kind. `entity_type_id` names the kind, such as "MC" for materials. */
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

/** Template of a certificate. */
export interface Certificate {
  certificate_id: number;
  name: string;
  title: string;
  text: string;
  background_url: string;
  verse_background_url: string;
  enable_qrcode: boolean;
  /** Position of the QR code on the certificate, from 1 to 8. */
  qrcode_position_id: number;
  is_default: boolean;
  status: boolean;
}

/** An outside service to which the company is connected. */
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
  /** Hours until the privacy banner appears again to people who have dismissed it. */
  time_to_show_banner: number;
  registration_date: string;
  last_update_date: string;
}

interface TokenInformation {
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
