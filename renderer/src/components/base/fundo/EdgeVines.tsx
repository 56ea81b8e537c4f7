import './EdgeVines.css'

const LADO = (
  <>
    <path d="M34 900C20 780 96 700 78 580S40 400 124 300" />
    <path d="M92 900c34-70-6-140 40-214s24-166 96-236" />
    <path d="M0 812c96-24 60-150 168-190s60-160 128-214 40-86 100-112" />
  </>
)

/** Vines that climb both sides of the window, on its grounds and behind all content. */
export function EdgeVines() {
  return (
    <svg className="vinhas" viewBox="0 0 1600 900" preserveAspectRatio="none" aria-hidden="true">
      <g>{LADO}</g>
      <g transform="matrix(-1 0 0 1 1600 0)">{LADO}</g>
    </svg>
  )
}
