import { expect, test } from "vitest"
import { buildScanLogFileFlows } from "./scan-log-file-flow"
import { isEventLine, isIssueLine, isParsingLine, parseScanLog } from "./scan-log-line"
import { computeScanLogStats } from "./scan-log-stats"

const parse = (...lines: object[]) => parseScanLog(lines.map((line) => JSON.stringify(line)).join("\n"))
const matcher = (filename: string, message: string, members = {}) => ({
    context: "Matcher",
    filename,
    message,
    ...members,
})

test("skips invalid lines without changing the index of the others", () => {
    const lines = parseScanLog('no JSON\r\n  {}\r\n\nnull\n7\n{"level":"","filename":12,"message":"Read"}')
    expect(lines.map(({ idx, level, filename, message }) => [idx, level, filename, message])).toEqual([
        [1, "debug", undefined, undefined],
        [4, "debug", undefined, undefined],
        [5, "debug", "12", "Read"],
    ])
    expect(parseScanLog("\n \n")).toEqual([])
})

test("recognizes parsing, event and issue lines", () => {
    const lines = parse(
        { path: "/a.mkv", filename: "a.mkv", level: "warn" },
        { path: "/a.mkv" },
        { message: "Scan completed" },
        { context: "MediaFetcher", path: "/" },
        { context: "Matcher", level: "error" },
    )
    expect(lines.map((line) => [isParsingLine(line), isEventLine(line), isIssueLine(line)])).toEqual([
        [true, false, true],
        [false, false, false],
        [false, true, false],
        [false, true, false],
        [false, false, true],
    ])
})

test("takes the number of files from the last line that contains it", () => {
    const finished = { context: "Matcher", message: "Finished matching process", ms: 1532, files: 9, unmatched: 2 }
    const completed = { message: "Scan completed", count: 10 }
    expect(computeScanLogStats(parse(finished, completed))).toMatchObject({
        totalFiles: 10,
        unmatchedFiles: 2,
        matcherDuration: "1532ms",
    })
    expect(computeScanLogStats(parse(completed, finished)).totalFiles).toBe(9)
})

test("counts files by the matcher's lines if the log contains no totals", () => {
    const lines = parse(
        matcher("a", "Best match found"),
        matcher("a", "Matched by rule"),
        matcher("b", "No match found"),
        matcher("c", "Hook overrode match"),
        { context: "Matcher", message: "Finished matching process", ms: 0, unmatched: 0 },
    )
    expect(computeScanLogStats(lines)).toMatchObject({ totalFiles: 3, matchedFiles: 2, unmatchedFiles: 1 })
    expect(computeScanLogStats(lines).matcherDuration).toBeUndefined()
    expect(computeScanLogStats([])).toMatchObject({ totalFiles: 0, unmatchedFiles: 0, tokenIndexSize: 0 })
})

test("collects the latest match and hydration result of a file", () => {
    const hydrator = (message: string, members = {}) => ({
        context: "FileHydrator",
        filename: "a",
        message,
        ...members,
    })
    const [flow, ...others] = buildScanLogFileFlows(
        parse(
            { path: "/a", filename: "a", level: "error" },
            matcher("a", "No match found", { level: "warn" }),
            matcher("a", "Hook overrode match", { id: 21, match: "Night Ferry" }),
            hydrator("Read", { hydrated: { episode: 1 } }),
            hydrator("File has been marked as main", { hydrated: { episode: 2, aniDBEpisode: "2" } }),
            hydrator("File has been marked as special"),
            hydrator("Done", { hydrated: { episode: 3 } }),
            { context: "MediaFetcher", filename: "b" },
            { context: "Matcher" },
        ),
    )
    expect(flow).toMatchObject({
        matchResult: { id: "21", match: "Night Ferry", score: 0 },
        hydrationResult: { episode: 3, aniDBEpisode: "", type: "main" },
        isUnmatched: true,
        hasWarning: true,
        hasError: false,
    })
    expect(others).toEqual([])
})

test("supports a file named __proto__ or constructor", () => {
    const flows = buildScanLogFileFlows(parse(matcher("__proto__", "No match found"), matcher("constructor", "Read")))
    expect(flows.map(({ filename }) => filename)).toEqual(["__proto__", "constructor"])
})
