/**
 * Defines the page's language codes as constants, a frozen table and a type.
 */
export const PT_BR = 'pt-BR';
export const EN_US = 'en-US';
export const ES_ES = 'es-ES';

export const LANGUAGE_IDS = Object.freeze({ EN_US, ES_ES, PT_BR } as const);

export type LanguageId = (typeof LANGUAGE_IDS)[keyof typeof LANGUAGE_IDS];
