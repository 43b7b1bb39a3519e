declare module "virtual:letter-outlines" {
    /** Outlines of every letter that the sources in this folder use. The build takes them from the client's font. */
    export const OUTLINES: Record<string, LetterOutline>

    /** The paths are 1000 units high and have no decimals. Their y axis points up from the baseline. */
    export interface LetterOutline {
        /** Width as a share of the height. */
        width: number
        across: string
        /** Path for vertical text, if it differs. */
        down?: string
    }
}
