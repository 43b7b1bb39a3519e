export type Tone = "night" | "dusk" | "day" | "pastel" | "print"

export interface Palette {
    tone: Tone
    /** Colors from the top down to the horizon. */
    sky: [string, ...string[]]
    far: string
    near: string
    /** The darkest color, for figures and foregrounds. */
    ink: string
    /** Color of the sun, the moon and lit windows. */
    light: string
    accent: string
}

function palette(tone: Tone, sky: string, rest: string): Palette {
    const [far = "", near = "", ink = "", light = "", accent = ""] = rest.split(" ")
    return { tone, sky: sky.split(" ") as [string, ...string[]], far, near, ink, light, accent }
}

export const PALETTES: Palette[] = [
    palette("night", "#06142b #0e3a55 #2f7f8a #e9b78a", "#1f5f6b #0b2334 #050d16 #ffe2a8 #d2594a"),
    palette("night", "#140c33 #39206c #8a4b9a #f0a59a", "#5b3478 #26124c #110726 #ffe9d2 #f2c14e"),
    palette("night", "#070b1e #16204a #57306f #d0506f", "#2a2a60 #0e1333 #05070f #8fe9e8 #ff4f86"),
    palette("night", "#06120f #12352b #2f6a4d #c3c77a", "#28543f #0e2a21 #050f0b #f3dc94 #c8443c"),
    palette("night", "#050a2e #10207a #2f4fc4 #9db9ff", "#2741a8 #0c1758 #060a28 #fff3c4 #ff7a59"),
    palette("night", "#0d1117 #1f2c3a #4a6272 #b9c4bd", "#3c5261 #17222d #080c11 #ffd98a #e0603f"),
    palette("dusk", "#2a1a4a #8b3a62 #e5654b #ffc46b", "#a04a5c #421d40 #1c0d22 #fff0c8 #43bdb6"),
    palette("dusk", "#1a0a10 #5b1420 #c8391f #ffb14a", "#8a2a22 #3a1015 #14060a #ffe2a2 #f2e3c6"),
    palette("dusk", "#33446b #8f7396 #e6a0a0 #fbe0c4", "#a4859f #4a4a70 #20203c #fff6e0 #e6533f"),
    palette("dusk", "#0b4a5e #3f9a94 #f2c48d #f4845f", "#4a8f8a #1c4a57 #0a2330 #fff1d0 #f4845f"),
    palette("dusk", "#5a2a6e #c2547e #f89a7c #ffe0a3", "#b45a80 #5c2a5e #27112f #fff5d6 #2f8fa8"),
    palette("day", "#1767b8 #49a6df #bfe6ee #fbf1d8", "#6fb3a0 #2f7a57 #123f2c #ffffff #e8473f"),
    palette("day", "#1f8a86 #7fcdb8 #e4f4d9", "#6bb79d #257262 #0d3b37 #fffbe6 #ff7f50"),
    palette("day", "#3a7bd5 #8cc8f2 #e6f5fb", "#8fb8d9 #3f6fa6 #182f55 #ffffff #f6b93b"),
    palette("day", "#5c7285 #92a7b5 #d3dcde", "#7d93a1 #3d5264 #18232e #f4efe4 #e6b422"),
    palette("pastel", "#f4a793 #fbd0ae #fff0d6", "#e7968b #a3566a #47233c #ffffff #2b7d88"),
    palette("pastel", "#a99be0 #e2c0ea #ffe3e0", "#b48cc8 #6c4f97 #2c1f4e #ffffff #ff6f91"),
    palette("pastel", "#86b8d8 #d9cfe2 #f9c9cf", "#b7a3c4 #77608f #31244a #fff7f4 #e05f80"),
    palette("pastel", "#f2bb3f #f9d97c #fff3c6", "#e0983a #ad5a2b #431f14 #ffffff #1d6f86"),
    palette("print", "#efe8db #e2dacb", "#b9b1a5 #4f4a47 #151314 #b3271e #b3271e"),
    palette("print", "#f6e7c8 #f2d3a6", "#dd9a6f #365574 #14273d #e6533f #e6533f"),
    palette("print", "#e5efe9 #c8ded8", "#8fbdb6 #2d6a73 #10303a #f2b134 #ed553b"),
]

export function isDark(color: string): boolean {
    const [red, green, blue] = channels(color)
    return red * 0.3 + green * 0.59 + blue * 0.11 < 140
}

/** Returns a color between the two. `share` is 0 for `from` and 1 for `to`. */
export function mix(from: string, to: string, share: number): string {
    const target = channels(to)
    const mixed = channels(from).map((value, index) => Math.round(value + ((target[index] ?? 0) - value) * share))
    return `#${mixed.map((value) => value.toString(16).padStart(2, "0")).join("")}`
}

function channels(color: string): [number, number, number] {
    const value = Number.parseInt(color.slice(1), 16)
    return [value >> 16, (value >> 8) & 255, value & 255]
}
