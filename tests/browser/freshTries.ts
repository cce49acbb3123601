import { afterEach } from 'vitest';
import { sandboxes } from './application';

// What a failed try has stored would fail the next one as well.
afterEach(({ task }) => {
  if (task.result?.state === 'fail') for (const sandbox of sandboxes) sandbox.reset();
});
