/** Each worker loads the whole framework, so a few are faster than many. A busy machine may take its time. */
export default { test: { maxWorkers: 3, testTimeout: 20_000 } };
