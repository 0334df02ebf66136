/** The bank's mark: its two links glow in turn, as if one handed over to the other. */
export const loop = 0;

export function frame(time) {
  const glow = (1 + Math.cos(2 * Math.PI * time)) / 2;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="88" viewBox="16 16 160 160">
    <path fill="#fff" d="M0 0h192v192H0z"/>
    <g fill="none" stroke-width="18" stroke-linecap="round">
      ${link('M62 122a34 34 0 1 0 34-34', '#1d2733', 1 - glow)}
      ${link('M130 70a34 34 0 1 0-34 34', '#be222f', glow)}
    </g>
  </svg>`;
}

function link(path, color, glow) {
  return `<path stroke="#e4e9ee" d="${path}"/><path stroke="${color}" stroke-opacity="${glow}" d="${path}"/>`;
}
