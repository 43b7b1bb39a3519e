declare module "virtual:letter-outlines" {
    /** Outlines of every letter that the sources in this folder use. The build takes them from the client's font. */
    export const OUTLINES: Record<string, LetterOutline>

    /** The paths have integer coordinates, with 1000 units per em. Their y axis points up from the baseline. */
    export interface LetterOutline {
        /** Width as a share of the font size. */
        width: number
        across: string
        /** Path for vertical text, if it differs. */
        down?: string
    }
}
