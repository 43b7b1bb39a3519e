import { expect, test } from "vitest"
import { blankSecrets } from "./blank-secrets"

const settings = { apiKey: 'k"1\\', enabled: true, list: [{ qbittorrentPassword: "p,2", host: "nas" }] }
const blankedSettings = { apiKey: "***", enabled: true, list: [{ qbittorrentPassword: "***", host: "nas" }] }

test.each([
    ["members by their name", settings, blankedSettings],
    [
        "values that aren't texts, and empty ones, stay",
        { serverHasPassword: true, token: null, passcode: "", tokens: 3 },
        { serverHasPassword: true, token: null, passcode: "", tokens: 3 },
    ],
    ["headers", { "X-Tovarin-Token": "a", "Set-Cookie": "b" }, { "X-Tovarin-Token": "***", "Set-Cookie": "***" }],
    ["JSON", JSON.stringify(settings, null, 2), JSON.stringify(blankedSettings, null, 2)],
    [
        "JSON in JSON in JSON",
        JSON.stringify({ body: JSON.stringify({ text: JSON.stringify(settings), token: "t" }) }),
        JSON.stringify({ body: JSON.stringify({ text: JSON.stringify(blankedSettings), token: "***" }) }),
    ],
    ["JSON among words, cut short", 'saved {"id":7,"secret":"abc', 'saved {"id":7,"secret":"***'],
    [
        "cut JSON within JSON",
        JSON.stringify({ body: '{"secret":"abc\\', status: 200 }),
        JSON.stringify({ body: '{"secret":"***', status: 200 }),
    ],
    [
        "addresses",
        "ws://{server}/events?id=5&proof=a%2Fb&token=c.d&platform=quorel",
        "ws://{server}/events?id=5&proof=***&token=***&platform=quorel",
    ],
    [
        "a login's callback",
        "http://{client}/auth#access_token=abc&expires=9",
        "http://{client}/auth#access_token=***&expires=9",
    ],
    [
        "addresses within markup, JSON and other addresses",
        String.raw`<img src="/a?x=1&amp;token=b"> "/a?x=1\u0026token=b\u0026y=2" play://open?url=http%3A%2F%2Fa%3Ftoken%3Db%26y%3D2`,
        String.raw`<img src="/a?x=1&amp;token=***"> "/a?x=1\u0026token=***\u0026y=2" play://open?url=http%3A%2F%2Fa%3Ftoken%3D***%26y%3D2`,
    ],
    ["words that only sound alike", 'the token "x" of page?sort=title', 'the token "x" of page?sort=title'],
])("%s", (_, value, expected) => {
    expect(blankSecrets(value)).toEqual(expected)
})
