import { getAssetUrl } from "@/core/api/asset-urls"
import type { VideoCoreSubtitleCustomization } from "@/core/state/video-core-settings"
import { getSubtitleCustomizationValue } from "../logic/subtitle-styles"
import { DEFAULT_FONT, type LibassLayer } from "./libass-layer"
import type { LibassStyle } from "./libass-records"

/** A font that the user has added to the server's assets. */
export interface CustomFont {
    family: string
    url: string
}

/**
 * `fontName` is the name of the font's file, which must match the font's family name. The default extension is
 * ".woff2".
 */
export function findCustomFont(fontName: string | undefined): CustomFont | undefined {
    const name = fontName?.trim()
    if (!name) return undefined
    const fileName = name.includes(".") ? name : `${name}.woff2`
    return { family: name.split(".")[0] ?? name, url: getAssetUrl(fileName) }
}

/**
 * Applies the user's style, or the script's own styles if the user's style is turned off. Doesn't wait for the user's
 * font to load.
 */
export function applyUserStyle(layer: LibassLayer, customization: VideoCoreSubtitleCustomization): void {
    if (!customization.enabled) {
        layer.setStyleOverride(null)
        return
    }
    const font = findCustomFont(customization.fontName)
    if (font) layer.addFont(font.url)
    layer.setStyleOverride(buildStyleOverride(customization))
}

/** Returns the user's style, which takes precedence over the script's styles. */
export function buildStyleOverride(customization: VideoCoreSubtitleCustomization): LibassStyle {
    const read = <Field extends keyof VideoCoreSubtitleCustomization>(field: Field) =>
        getSubtitleCustomizationValue(customization, field)
    const primaryColour = hexToLibassColor(read("primaryColor"), 0)
    return {
        Name: "CustomDefault",
        FontName: findCustomFont(customization.fontName)?.family ?? DEFAULT_FONT,
        FontSize: read("fontSize"),
        PrimaryColour: primaryColour,
        SecondaryColour: primaryColour,
        OutlineColour: hexToLibassColor(read("outlineColor"), 0),
        BackColour: hexToLibassColor(read("backColor"), read("backColorOpacity")),
        Bold: 0,
        Italic: 0,
        Underline: 0,
        StrikeOut: 0,
        ScaleX: 1,
        ScaleY: 1,
        Spacing: 0,
        Angle: 0,
        BorderStyle: 1,
        Outline: read("outline"),
        Shadow: read("shadow"),
        Alignment: 2,
        MarginL: 20,
        MarginR: 20,
        MarginV: 120,
        Encoding: 1,
        treat_fontname_as_pattern: 0,
        Blur: 0,
        Justify: 0,
    }
}

/** Returns a color as four bytes: red, green, blue and transparency. */
export function hexToLibassColor(hex: string, transparency: number): number {
    const digits = hex.replace("#", "")
    const sixDigits = digits.length === 3 ? [...digits].map((digit) => digit + digit).join("") : digits
    return Number.parseInt(sixDigits, 16) * 256 + transparency
}
