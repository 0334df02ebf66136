/** The web view's own dialogs: everything stands still until they are answered. */
export const dialogs = {
  alert(text: string): void {
    window.alert(text);
  },

  confirm(text: string): boolean {
    return window.confirm(text);
  },
};
