import { getAssetUrl } from "@/core/api/asset-urls"
import type { VideoCoreSubtitleCustomization } from "@/core/state/video-core-settings"
import { getSubtitleCustomizationValue } from "../logic/subtitle-styles"
import { DEFAULT_FONT, type LibassLayer } from "./libass-layer"
import type { LibassStyle } from "./libass-records"

/** A font of the user's own, among the server's files. */
export interface CustomFont {
    family: string
    url: string
}

/** The file's name must be the family's; one without an ending is a web font. */
export function findCustomFont(fontName: string | undefined): CustomFont | undefined {
    const name = fontName?.trim()
    if (!name) return undefined
    const fileName = name.includes(".") ? name : `${name}.woff2`
    return { family: name.split(".")[0] ?? name, url: getAssetUrl(fileName) }
}

/** Draws every line as the user wants it, or as its script says. The user's font may come later. */
export function applyUserStyle(layer: LibassLayer, customization: VideoCoreSubtitleCustomization): void {
    if (!customization.enabled) {
        layer.setStyleOverride(null)
        return
    }
    const font = findCustomFont(customization.fontName)
    if (font) layer.addFont(font.url)
    layer.setStyleOverride(buildStyleOverride(customization))
}

/** The one style that the user wants for every line. */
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

/** Red, green, blue and transparency, a byte each. */
export function hexToLibassColor(hex: string, transparency: number): number {
    const digits = hex.replace("#", "")
    const sixDigits = digits.length === 3 ? [...digits].map((digit) => digit + digit).join("") : digits
    return Number.parseInt(sixDigits, 16) * 256 + transparency
}
