/** A field below the list, for a row that the list lacks. */
interface Typed<Row> {
  label: string;
  rowOf: (text: string) => Row;
}

/** In a browser: a list on a sheet, in place of the phone's own choosers. Gives the row, or nothing when it is left. */
export function choose<Row>(title: string, rows: Row[], wordsOf: (row: Row) => [string, string], typed?: Typed<Row>) {
  const sheet = document.createElement('dialog');
  sheet.className = 'phone-chooser';
  sheet.ariaLabel = title;
  const heading = document.createElement('h2');
  heading.textContent = title;
  const style = document.createElement('style');
  style.textContent = STYLE;
  sheet.append(style, heading);

  return new Promise<Row | undefined>((resolve) => {
    for (const row of rows) {
      const [name, note] = wordsOf(row);
      const button = document.createElement('button');
      const small = document.createElement('small');
      small.textContent = note;
      button.append(name, small);
      button.onclick = () => {
        resolve(row);
        sheet.close();
      };
      sheet.append(button);
    }
    if (typed) {
      const form = document.createElement('form');
      const label = document.createElement('label');
      const field = Object.assign(document.createElement('input'), { required: true, autocapitalize: 'none' });
      label.append(typed.label, field);
      form.append(label, Object.assign(document.createElement('button'), { textContent: 'OK' }));
      form.method = 'dialog'; // closes the sheet
      form.onsubmit = () => resolve(typed.rowOf(field.value));
      sheet.append(form);
    }
    sheet.addEventListener('click', ({ target }) => target === sheet && sheet.close()); // beside the sheet
    sheet.onclose = () => {
      sheet.remove();
      resolve(undefined);
    };
    document.body.append(sheet);
    sheet.showModal();
  });
}

const STYLE = `
  .phone-chooser {
    box-sizing: border-box;
    width: min(100vw, 430px);
    max-width: none;
    max-height: 80dvh;
    margin: auto auto 0;
    padding: 16px 0;
    border: 0;
    border-radius: 16px 16px 0 0;
    background: var(--surface, #fff);
    color: var(--ink, #1d2733);
    font-size: 17px;
  }
  .phone-chooser::backdrop {
    background: #141c269e;
  }
  .phone-chooser h2 {
    margin: 0 16px 8px;
    font-size: 20px;
    font-weight: 650;
  }
  .phone-chooser button {
    display: block;
    width: 100%;
    min-height: 64px;
    padding: 12px 16px;
    border: 0;
    border-top: 1px solid var(--rule, #dce1e6);
    background: none;
    color: inherit;
    font: inherit;
    text-align: start;
    cursor: pointer;
  }
  .phone-chooser button:focus-visible {
    outline: 3px solid var(--ink, #1d2733);
    outline-offset: -3px;
  }
  .phone-chooser form {
    display: grid;
    grid-template-columns: minmax(0, 1fr) auto;
    align-items: end;
    gap: 8px;
    padding: 12px 16px 0;
    border-top: 1px solid var(--rule, #dce1e6);
  }
  .phone-chooser form :is(input, button) {
    box-sizing: border-box;
    width: 100%;
    min-height: 48px;
    margin-top: 4px;
    padding: 0 16px;
    border: 1px solid var(--edge, #7d8996);
    border-radius: 6px;
    background: none;
    font: inherit;
  }
  .phone-chooser small {
    overflow-wrap: anywhere;
    display: block;
    font-size: 15px;
    color: var(--ink-soft, #55616e);
  }
`;
