// Builds the application if it has changed, then opens the bank in this same process: they end together.
await import('./build.mjs');
await import('../bank/main.ts');
