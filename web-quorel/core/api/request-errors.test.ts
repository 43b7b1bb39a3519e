import { expect, test, vi } from "vitest"
import { describeRequestError, isAuthFailure } from "./request-errors"

test.each([
    [401, undefined, true],
    [401, "", true],
    [401, " Unauthorized ", true],
    [401, { error: "UNAUTHENTICATED" }, true],
    [401, { error: "token expired" }, false],
    [429, { error: "Too many authentication attempts" }, true],
    [429, { error: "Too many requests" }, false],
    [403, { error: "unauthorized" }, false],
    [undefined, undefined, false],
])("status %s with %j is an authentication failure: %s", (status, body, expected) => {
    expect(isAuthFailure(status, body)).toBe(expected)
})

test.each([
    ["Bad gateway\n", "Server Error: Bad gateway\n"],
    ["", "Server Error: "],
    ["\n<html><h1>Bad gateway</h1></html>", "Unknown error"],
    [undefined, "Unknown error"],
    [{}, "Unknown error"],
    [{ error: "" }, "Unknown error"],
    [{ error: { code: 1 } }, "Unknown error"],
    [{ error: "status 429: Too many requests" }, "AniList: Too many requests, please wait a moment and try again."],
    [{ error: '{"graphqlErrors":[{"message":"Invalid token"}]}' }, "AniList error: Invalid token"],
    [{ error: '{"graphqlErrors":[]}' }, "AniList error"],
    [{ error: "{}" }, "AniList error"],
    [{ error: "null" }, "Error: null"],
    [{ error: "anilist: no cached data" }, ""],
    [{ error: "cache lookup failed for 21" }, ""],
    [{ error: "disk full" }, "Error: disk full"],
])("describes the response %j as %j", (body, text) => {
    vi.spyOn(console, "error").mockImplementation(() => {})
    expect(describeRequestError(body)).toBe(text)
})
