declare module "virtual:letter-outlines" {
    /** For each letter that the sources in this folder write; the build takes them from the client's typeface. */
    export const OUTLINES: Record<string, LetterOutline>

    /** The shapes are 1000 units high, count upwards from the line that the letter stands on, and have no decimals. */
    export interface LetterOutline {
        /** A share of the height. */
        width: number
        across: string
        /** In a column, where that looks different. */
        down?: string
    }
}
