/** The school's crest: a lark over ploughed fields. */
export const crestDrawing = `
<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 144" width="320" height="384"
  stroke="#17263a" stroke-linejoin="round" stroke-linecap="round">
  <defs><clipPath id="shield"><path d="M13 14h94v52c0 32-18 54-47 67C31 120 13 98 13 66z"/></clipPath></defs>
  <path d="M5 6h110v60c0 36-21 61-55 75C26 127 5 102 5 66z" fill="#ffffff" stroke-width="4"/>
  <g clip-path="url(#shield)" stroke="none">
    <path d="M0 0h120v144H0z" fill="#7db7e3"/>
    <circle cx="60" cy="84" r="25" fill="#ffe27a"/>
    <path d="M0 84c34-9 82-9 120 0v60H0z" fill="#4c9a6a"/>
    <g fill="none" stroke="#ffffff" stroke-width="4">
      <path d="M60 80v64M48 80C44 104 34 124 20 140M72 80c4 24 14 44 28 60M36 81C28 98 16 112 0 122M84 81c8 17 20 31 36 41"/>
    </g>
  </g>
  <path d="M13 14h94v52c0 32-18 54-47 67C31 120 13 98 13 66z" fill="none" stroke-width="2.5"/>
  <g stroke-width="2.5">
    <path d="M25 46c10 10 24 14 40 10 8-2 14-7 17-13l9-3-8-4c-3-5-10-6-15-2-4 3-7 7-13 9-9 3-20 3-30 3z" fill="#fff8dc"/>
    <path d="M57 46C50 38 46 29 46 19c11 4 20 12 24 23-3 4-8 5-13 4z" fill="#c98b4b"/>
    <circle cx="77" cy="38" r="1.6" fill="#17263a" stroke="none"/>
  </g>
</svg>`;
