import { deviceStorage } from '~/core/device/storage';
import type { selectIdentity } from '~/core/store/auth';

type Person = ReturnType<typeof selectIdentity>;

const keyOf = ({ customerId, userId }: Person) => `savedProfile_${customerId}_${userId}`;

/**
 * Notes that a person has saved their profile, because the service reports a first access until they sign in
 * again.
 */
export const noteSavedProfile = (person: Person) => deviceStorage.setItem(keyOf(person), 'true');

export const hasSavedProfile = (person: Person) => deviceStorage.getItem(keyOf(person)) !== null;
