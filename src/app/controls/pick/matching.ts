/** The rows in which one of these fields holds the typed text, in any case. Blanks alone find every row. */
export function matching<Row extends object>(rows: readonly Row[], fields: readonly (keyof Row)[], typed: string) {
  if (!typed.trim()) return rows;
  const text = typed.toLocaleLowerCase();
  return rows.filter((row) =>
    fields.some((field) => row[field] && String(row[field]).toLocaleLowerCase().includes(text)),
  );
}
