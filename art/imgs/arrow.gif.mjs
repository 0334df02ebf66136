// Two white arrowheads that move to the right, for a control that is swiped.
export const loop = 0;

export const frame = (time) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="24" viewBox="0 0 24 24" fill="none" stroke="#fff" stroke-width="2.5" stroke-linecap="round" stroke-linejoin="round">
    <path transform="translate(${5 * Math.sin(time * Math.PI)})" d="m3 6 6 6-6 6m8-12 6 6-6 6"/>
  </svg>`;
