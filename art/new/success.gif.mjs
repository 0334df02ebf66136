/** The ring closes, then the tick is drawn, once. */
export const loop = 1;

const RING = 2 * Math.PI * 41;
const TICK = 53;

export function frame(time) {
  const ring = RING * ease(time / 0.75);
  const tick = TICK * ease((time - 0.5) / 0.5);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="88" viewBox="0 0 88 88">
    <path fill="#fff" d="M0 0h88v88H0z"/>
    <g fill="none" stroke-linecap="round" stroke-linejoin="round">
      <circle cx="44" cy="44" r="41" fill="#eff6eb"/>
      <circle cx="44" cy="44" r="41" stroke="#73af55" stroke-width="5" stroke-dasharray="${ring} 999" transform="rotate(-90 44 44)"/>
      ${tick > 0 ? `<path stroke="#1a7340" stroke-width="7" stroke-dasharray="${tick} 999" d="M26 46l12 12 24-26"/>` : ''}
    </g>
  </svg>`;
}

/** From 0 to 1, fast first. */
function ease(time) {
  return 1 - (1 - Math.min(Math.max(time, 0), 1)) ** 3;
}
