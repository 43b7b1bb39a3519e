/** The checkbox is invisible but focusable, so the pill shows the focus. */
const HIDDEN_BOX = "peer sr-only"

const PILL =
    "inline-flex h-9 cursor-pointer select-none items-center rounded-full border border-transparent px-4 font-medium text-sm transition-colors hover:text-white peer-focus-visible:ring-1 peer-focus-visible:ring-white/40 peer-focus-visible:ring-offset-1 peer-focus-visible:ring-offset-background"

/** Props that make a checkbox of the UI kit look like a pill, which is highlighted while checked. */
export const RADIO_PILL_STYLES = {
    className: HIDDEN_BOX,
    labelClass: `${PILL} text-muted data-[checked=true]:border-gray-600 data-[checked=true]:bg-gray-700 data-[checked=true]:text-white`,
}

export const RADIO_PILL_STYLES_BRAND = {
    className: HIDDEN_BOX,
    labelClass: `${PILL} text-gray-300 data-[checked=true]:border-brand data-[checked=true]:text-white`,
}
