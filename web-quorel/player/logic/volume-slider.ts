/** Loudness is heard in steps of its square root: the slider's first half covers the quiet quarter. */
export function sliderPositionOfVolume(volume: number): number {
    return Math.sqrt(volume)
}

export function volumeAtSliderPosition(position: number): number {
    return clampVolume(position) ** 2
}

/** A step of the wheel changes the volume by a tenth. */
export function volumeAfterWheel(volume: number, deltaY: number): number {
    return clampVolume(volume - deltaY / 1000)
}

function clampVolume(value: number): number {
    return Math.max(0, Math.min(value, 1))
}
