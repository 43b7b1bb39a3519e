/**
 * The slider's position is the square root of the volume, which roughly matches how people perceive loudness. The first
 * half of the slider covers volumes up to 0.25.
 */
export function sliderPositionOfVolume(volume: number): number {
    return Math.sqrt(volume)
}

export function volumeAtSliderPosition(position: number): number {
    return clampVolume(position) ** 2
}

/** A typical step of the mouse wheel, with a `deltaY` of 100, changes the volume by 0.1. */
export function volumeAfterWheel(volume: number, deltaY: number): number {
    return clampVolume(volume - deltaY / 1000)
}

function clampVolume(value: number): number {
    return Math.max(0, Math.min(value, 1))
}
