/*
 * Checks which URLs receive the stream's token, depending on the origins of both URLs and on the
 * tokens they already have.
 */
import { expect, test } from "vitest"
import { getServerBaseUrl } from "@/core/api/server-address"
import { withStreamToken } from "./stream-token"

const SERVER = getServerBaseUrl()
/**
 * The encoded `=` shows that the token is decoded when read and encoded again when added.
 */
const STREAM = `${SERVER}/transcode/master.m3u8?token=a.b%3D`
const ELSEWHERE = "https://cdn.example/master.m3u8?token=c"

// In the fourth case, the server's address is followed by `@`, which makes it user information.
// The host is `cdn.example`, so the token must not be added.
test.each([
    [STREAM, `${SERVER}/transcode/0.m4s`, `${SERVER}/transcode/0.m4s?token=a.b%3D`],
    [STREAM, `${SERVER}/proxy?url=https%3A%2F%2Fa%2F%20b`, `${SERVER}/proxy?url=https%3A%2F%2Fa%2F%20b&token=a.b%3D`],
    [STREAM, `${SERVER}/0.m4s?token=own`, `${SERVER}/0.m4s?token=own`],
    [STREAM, `${SERVER}@cdn.example/0.m4s`, `${SERVER}@cdn.example/0.m4s`],
    [`${SERVER}/master.m3u8`, `${SERVER}/0.m4s`, `${SERVER}/0.m4s`],
    [ELSEWHERE, `${SERVER}/0.m4s`, `${SERVER}/0.m4s`],
    [ELSEWHERE, "https://cdn.example/0.m4s", "https://cdn.example/0.m4s"],
])("for the stream %s, the URL %s becomes %s", (stream, address, asked) => {
    expect(withStreamToken(address, stream)).toBe(asked)
})
