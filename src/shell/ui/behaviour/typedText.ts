/**
 * Style sheets can read attributes, and React copies typed text into the `value` attribute, by setting
 * `defaultValue`. As a plain property, `defaultValue` changes no attribute.
 */
Object.defineProperty(HTMLInputElement.prototype, 'defaultValue', { value: '', writable: true });
