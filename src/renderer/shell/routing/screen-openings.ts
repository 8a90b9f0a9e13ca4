import { createStore } from '../store.ts';

/** A screen reads the query of its address once, as it opens. A link to the screen that is already open counts here, to open it anew. */
export const screenOpenings = createStore(0);
