/** Values for mpv's `sub-font-size`. */
export const MPV_SUBTITLE_FONT_SIZES = [
    { label: "Small", value: 28 },
    { label: "Medium", value: 38 },
    { label: "Large", value: 48 },
    { label: "Extra Large", value: 58 },
]

/** Opacity of the subtitle background. 1 is opaque. */
export const MPV_SUBTITLE_BACK_OPACITIES = [
    { label: "100%", value: 1 },
    { label: "80%", value: 0.8 },
    { label: "70%", value: 0.7 },
    { label: "50%", value: 0.5 },
    { label: "25%", value: 0.25 },
    { label: "0%", value: 0 },
]
