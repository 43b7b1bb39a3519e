import { Transform, type TransformCallback } from "node:stream"
import { toAnonymizedText } from "./anonymize-text"
import type { LiteralLogRedaction } from "./literal-redactions"

/** How far before an overlong line's first cut another one is looked for, each time. */
const CUT_STEP = 4096

/** Text in, text out. It holds back what has no end of line yet. */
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

    /** Where a line without an end can be cut and no secret loses what tells that it is one. */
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
