/*
 * Sends the subtitle style and delay to the engine as mpv properties. The style has two exclusive
 * sources: the user's customization if it is enabled, otherwise plain defaults overlaid with the
 * style lines of their mpv.conf. Each property is written from one source only, and a rejected
 * mpv.conf line is logged rather than passed on, while other rejections reach the caller.
 */
import { createLogger } from "@/core/browser/logger"
import type { MpvCoreSettings, MpvCoreSubtitleCustomization } from "@/core/state/mpv-core-settings"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { parseMpvConfig } from "./mpv-config"

const log = createLogger("MPV CORE")

const PLAIN_FONT = "sans-serif"
const BORDER_STYLE = "sub-border-style"

type Engine = Pick<MpvVortaPlayer, "setProperty">
type Properties = { [name: string]: string | number }

export async function applyMpvSubtitleSettings(
    engine: Engine,
    { subtitleCustomization, subtitleDelay, customMpvConfig }: MpvCoreSettings,
): Promise<void> {
    const { enabled } = subtitleCustomization
    const style = enabled ? describeStyle(subtitleCustomization) : PLAIN_STYLE
    // Names found here are left out of the first group below. The writes run concurrently, so
    // sending both the default and the user's value would leave the winner to chance.
    const configured = enabled ? {} : readStyle(customMpvConfig)
    await Promise.all([
        ...Object.entries({ ...style, "sub-delay": subtitleDelay })
            .filter(([name]) => !Object.hasOwn(configured, name))
            .map(([name, value]) => engine.setProperty(name, value)),
        ...Object.entries(configured).map(([name, line]) => applyLine(engine, name, line)),
    ])
}

/** Applies a line of the user's `mpv.conf`. If the engine rejects it, the default applies and the video still plays. */
async function applyLine(engine: Engine, name: string, { option, value }: ConfigLine): Promise<void> {
    try {
        await engine.setProperty(name, value)
    } catch (error) {
        log.warn(`The engine rejected a line of mpv.conf: ${option}=${value}`, error)
        // The border style has no plain default, so nothing is sent in its place.
        if (Object.hasOwn(PLAIN_STYLE, name)) await engine.setProperty(name, PLAIN_STYLE[name])
    }
}

const PLAIN_STYLE: Properties = {
    "sub-ass-override": "no",
    "sub-font": PLAIN_FONT,
    "sub-font-size": 38,
    "sub-color": "#FFFFFFFF",
    "sub-outline-color": "#FF000000",
    "sub-back-color": "#00000000",
    "sub-outline-size": 1.65,
    "sub-shadow-offset": 0,
}

/** Current names of properties that an `mpv.conf` may set under their older names. */
const PROPERTY_NAMES: { [name: string]: string } = {
    "sub-border-color": "sub-outline-color",
    "sub-border-size": "sub-outline-size",
    "sub-shadow-color": "sub-back-color",
}

interface ConfigLine {
    option: string
    value: string
}

/** Returns the lines of the user's `mpv.conf` that set the subtitle style, keyed by property name. */
function readStyle(config: string): { [property: string]: ConfigLine } {
    // Both spellings end up under the current name: `sub-border-size=3` is keyed
    // "sub-outline-size", but keeps its own option name for the log. If both are set, the later
    // entry wins.
    const options = Object.entries(parseMpvConfig(config).parsed)
    return Object.fromEntries(
        options
            .map(([option, value]) => [PROPERTY_NAMES[option] ?? option, { option, value }] as const)
            .filter(([name]) => Object.hasOwn(PLAIN_STYLE, name) || name === BORDER_STYLE),
    )
}

/**
 * A font file name loses its extension, so "Arial.ttf" becomes "Arial". A name with nothing left
 * falls back to the plain font.
 */
function describeStyle(style: MpvCoreSubtitleCustomization): Properties {
    return {
        "sub-ass-override": "force",
        "sub-font": style.fontName.trim().replace(/\.(woff2?|ttf|otf)$/i, "") || PLAIN_FONT,
        "sub-font-size": style.fontSize,
        "sub-color": toMpvColor(style.primaryColor),
        "sub-outline-color": toMpvColor(style.outlineColor),
        "sub-back-color": toMpvColor(style.backColor, style.backColorOpacity),
        "sub-outline-size": style.outline,
        "sub-shadow-offset": style.shadow,
        [BORDER_STYLE]: "outline-and-shadow",
    }
}

/** Converts `#RRGGBB` to mpv's `#AARRGGBB`. Invalid colors become white. */
export function toMpvColor(color: string, opacity = 1): string {
    // Clamping keeps alpha within two hex digits, and padding fills up small values. An opacity of
    // 0.8 gives 204, or "cc", so "#000000" becomes "#CC000000".
    const alpha = Math.round(Math.min(Math.max(opacity, 0), 1) * 255)
    // Only six digits match, so the short form "#000" also counts as invalid. The opacity still
    // applies to the white that replaces it.
    const digits = /^#([\da-f]{6})$/i.exec(color)?.[1] ?? "FFFFFF"
    return `#${alpha.toString(16).padStart(2, "0")}${digits}`.toUpperCase()
}
