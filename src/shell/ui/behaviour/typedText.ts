/**
 * React copies typed texts, such as passwords, into the `value` attribute, where style sheets could read
 * them. This property keeps React from doing so.
 */
Object.defineProperty(HTMLInputElement.prototype, 'defaultValue', { value: '', writable: true });
