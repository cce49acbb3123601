// @vitest-environment node
import { preprocessCSS, resolveConfig } from 'vite';
import { expect, test } from 'vitest';
import { hoverPlugin } from './hoverPlugin.ts';

// Each row pairs a rule as written with the exact CSS expected. The last rule is already inside
// the media query and must come out unchanged, or rules would be wrapped twice.
test.each([
  ['.a:hover{top:0}', '@media (hover: hover){.a:hover{top:0}}'],
  ['.a:hover,.b{top:0}', '.b{top:0}@media (hover: hover){.a:hover{top:0}}'],
  ['.a:is(:hover, :focus){top:0}', '.a:is(:focus){top:0}@media (hover: hover){.a:is(:hover, :focus){top:0}}'],
  ['.a:is(:focus, :hover){top:0}', '.a:is(:focus){top:0}@media (hover: hover){.a:is(:focus, :hover){top:0}}'],
  ['@media (hover: hover){.a:not(:hover){top:0}}', '@media (hover: hover){.a:not(:hover){top:0}}'],
])('the rule %s applies on touch screens without its `:hover` part', async (written, served) => {
  // Ignores the repository's own Vite configuration, so that `hoverPlugin` is the only plugin
  // added.
  const config = await resolveConfig({ configFile: false, plugins: [hoverPlugin()] }, 'build');
  expect((await preprocessCSS(written, '/a.css', config)).code).toBe(served);
});
