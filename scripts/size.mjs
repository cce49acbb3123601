// Measures the compressed scripts that a visitor loads before the sign-in form can be used. Fails above the
// budget.
import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

/** Compressed size of the sign-in page's scripts today, with a little room to grow. */
const BUDGET_KB = 135;

const manifest = JSON.parse(readFileSync('.build/manifest.json', 'utf8'));
const page = readFileSync('dist/index.html', 'utf8');
const files = new Set();

function visit(name) {
  const chunk = manifest[name];
  if (files.has(chunk.file)) return;
  files.add(chunk.file);
  for (const next of chunk.imports ?? []) visit(next);
}
for (const [name, { file }] of Object.entries(manifest)) {
  // Always counts the sign-in form, because the build may put it into a file that the page loads later.
  if (name === 'src/signin/LoginForm.tsx' || page.includes(`src="./${file}"`)) visit(name);
}

let total = 0;
for (const file of files) {
  const size = gzipSync(readFileSync(`dist/${file}`), { level: 9 }).length / 1000;
  total += size;
  console.log(`${size.toFixed(1).padStart(7)} kB  ${file}`);
}
console.log(
  `${total.toFixed(1).padStart(7)} kB  JavaScript until the sign-in form can be used; budget ${BUDGET_KB} kB`,
);
process.exit(total > BUDGET_KB ? 1 : 0);
