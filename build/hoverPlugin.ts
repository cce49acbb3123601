/*
 * Gives Vite a PostCSS step that splits each rule containing `:hover`: a copy with the hover
 * selectors goes into a media query right after it, and the rule keeps what works without
 * hovering.
 */
import type { Plugin } from 'vite';

const HOVERS = '(hover: hover)';

/**
 * Limits `:hover` styles to devices with a pointer. Touch screens keep these styles after a tap, which would
 * make a quiz answer look chosen.
 */
export const hoverPlugin = (): Plugin => ({
  name: 'orvane-hover',
  config: () => ({
    css: {
      postcss: {
        plugins: [
          {
            postcssPlugin: 'orvane-hover',
            Once(root, { AtRule }) {
              if (root.source?.input.file?.includes('/node_modules/')) return;
              root.walkRules(/:hover/, (rule) => {
                const { parent } = rule;
                // The walk also reaches the copy inserted below. Without this check, it would be
                // wrapped again and again.
                if (parent?.type === 'atrule' && 'params' in parent && parent.params === HOVERS) return;
                const selectors = rule.selectors;
                const hovered = rule.clone({ selectors: selectors.filter((one) => one.includes(':hover')) });
                rule.after(new AtRule({ name: 'media', params: HOVERS, nodes: [hovered] }));
                // `.a:is(:hover, :focus)` becomes `.a:is(:focus)` and stays, while `.a:hover`
                // still contains `:hover` and is dropped.
                const others = selectors
                  .map((one) => one.replace(/(?<=\():hover, |, :hover(?=[,)])/, ''))
                  .filter((one) => !one.includes(':hover'));
                if (others.length) rule.selectors = others;
                else rule.remove();
              });
            },
          },
        ],
      },
    },
  }),
});
