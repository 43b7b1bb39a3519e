import { pipeline } from "node:stream/promises"
import { expect, test } from "vitest"
import { MpvCoreLogAnonymizer } from "./log-anonymizer"

async function anonymize(chunks: string[]) {
    const pieces: string[] = []
    const anonymizer = new MpvCoreLogAnonymizer([]).on("data", (piece) => pieces.push(piece))
    await pipeline(chunks, anonymizer)
    return pieces
}

test("redacts secrets no matter where the log is split into chunks", async () => {
    const log = "opened\nhttps://nas/film?token=s3cret\nauthorization: Bearer abc\nthe end, login: mika"
    const expected = "opened\nhttps://nas/film?token=<REDACTED>\nauthorization: <REDACTED>\nthe end, login: <USER>"
    for (let cut = 0; cut <= log.length; cut++) {
        const pieces = await anonymize([log.slice(0, cut), log.slice(cut)].filter(Boolean))
        expect(pieces.join("")).toBe(expected)
    }
})

test("splits a very long line into pieces, but not within a secret", async () => {
    expect((await anonymize(["a".repeat(100_000)])).map(({ length }) => length)).toEqual([34_464, 65_536])

    const secret = "password='correct horse battery staple' "
    const line = secret.repeat(20_000)
    const chunks = line.match(/.{1,60000}/g) ?? []
    const pieces = await anonymize(chunks)
    expect(pieces.length).toBeGreaterThan(10)
    expect(pieces.join("")).toBe("password='<REDACTED>' ".repeat(20_000))
})

test("anonymizing a very long line doesn't take quadratic time", async () => {
    const start = performance.now()
    for (const pattern of ["a", "a.", "ab+", "a-b ", "a:", "0:", "1.", "/home", "password", 'cookie="', "\\"]) {
        await anonymize([pattern.repeat(120_000 / pattern.length)])
    }
    // All lines together take about 0.2 seconds. If one pattern needed quadratic time, they would take about a minute.
    expect(performance.now() - start).toBeLessThan(20_000)
})
