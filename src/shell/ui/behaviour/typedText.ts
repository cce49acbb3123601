/**
 * React copies what people type into the `value` attribute, where style sheets can read it letter by letter. It writes
 * that attribute through `defaultValue`, which this makes a property of its own.
 */
Object.defineProperty(HTMLInputElement.prototype, 'defaultValue', { value: '', writable: true });
