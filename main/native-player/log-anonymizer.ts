import { Transform, type TransformCallback } from "node:stream"
import { toAnonymizedText } from "./anonymize-text"
import type { LiteralLogRedaction } from "./literal-redactions"

/** Number of characters between the positions at which `findCut` tries to split a line. */
const CUT_STEP = 4096

/**
 * A stream that anonymizes the text of a log. Holds back an incomplete last line until the rest arrives, unless the
 * line is very long.
 */
export class MpvCoreLogAnonymizer extends Transform {
    private static readonly MAX_CARRY_CHARACTERS = 64 * 1024
    private carry = ""

    constructor(private readonly literalRules: LiteralLogRedaction[]) {
        super({ decodeStrings: false, encoding: "utf8" })
    }

    override _transform(chunk: string, _encoding: BufferEncoding, done: TransformCallback) {
        const text = this.carry + chunk
        this.passOn(text, () => text.lastIndexOf("\n") + 1 || this.findCut(text), done)
    }

    override _flush(done: TransformCallback) {
        this.passOn(this.carry, () => this.carry.length, done)
    }

    private passOn(text: string, findEnd: () => number, done: TransformCallback) {
        let passed: string
        try {
            const end = findEnd()
            passed = this.anonymize(text.slice(0, end))
            this.carry = text.slice(end)
        } catch (error) {
            return done(error as Error)
        }
        done(null, passed)
    }

    /**
     * Returns where to split an incomplete line if it's too long to hold back, otherwise 0. Prefers positions where
     * splitting the line doesn't change the anonymized text. Otherwise, a secret could be separated from its name and
     * remain in the log.
     */
    private findCut(text: string): number {
        const last = text.length - MpvCoreLogAnonymizer.MAX_CARRY_CHARACTERS
        if (last <= 0) return 0
        const whole = this.anonymize(text)
        for (let cut = last; cut > 0; cut -= CUT_STEP) {
            if (this.anonymize(text.slice(0, cut)) + this.anonymize(text.slice(cut)) === whole) return cut
        }
        return last
    }

    private anonymize(text: string) {
        return toAnonymizedText(text, this.literalRules)
    }
}
