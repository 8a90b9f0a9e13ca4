/** Leaves for the page where the interface begins: the login, or the home of who is logged in. */
export function goToAppEntry(): void {
  if (location.protocol === 'file:') location.assign(`${location.pathname}#/`);
  else location.replace('/sistema/');
}
