/** A subtitle line in libass's format. Times are in milliseconds. */
export interface LibassEvent {
    Start: number
    Duration: number
    /** Number of the style in the script, starting at 1. */
    Style: number
    Name: string
    MarginL: number
    MarginR: number
    MarginV: number
    Effect: string
    Text: string
    ReadOrder: number
    Layer: number
}

export interface LibassStyle {
    Name: string
    FontName: string
    FontSize: number
    PrimaryColour: number
    SecondaryColour: number
    OutlineColour: number
    BackColour: number
    Bold: number
    Italic: number
    Underline: number
    StrikeOut: number
    ScaleX: number
    ScaleY: number
    Spacing: number
    Angle: number
    BorderStyle: number
    Outline: number
    Shadow: number
    Alignment: number
    MarginL: number
    MarginR: number
    MarginV: number
    Encoding: number
    treat_fontname_as_pattern: number
    Blur: number
    Justify: number
}
