import { expect, test } from "vitest"
import { redactSecrets } from "./redact-secrets"

const settings = { apiKey: 'k"1\\', enabled: true, list: [{ qbittorrentPassword: "p,2", host: "nas" }] }
const blankedSettings = { apiKey: "***", enabled: true, list: [{ qbittorrentPassword: "***", host: "nas" }] }

const headers = { "Set-Cookie": ["sid=1; Path=/", "", 'theme="dark"'], Accept: ["text/html", "*/*"] }
const blankedHeaders = { "Set-Cookie": ["***", "", "***"], Accept: ["text/html", "*/*"] }

const alike =
    'the token "x" of page?sort=title, token==null, tokens-used=3, /re-announce/The-Honest-Lamplighter/announce-1.mkv'

test.each([
    ["members such as `apiKey` and `qbittorrentPassword`", settings, blankedSettings],
    [
        "empty values and values that aren't text",
        { serverHasPassword: true, token: null, passcode: "", tokens: 3 },
        { serverHasPassword: true, token: null, passcode: "", tokens: 3 },
    ],
    ["headers", { "X-Tovarin-Token": "a", "Set-Cookie": "b" }, { "X-Tovarin-Token": "***", "Set-Cookie": "***" }],
    ["lists", headers, blankedHeaders],
    ["lists in JSON", JSON.stringify(headers), JSON.stringify(blankedHeaders)],
    [
        "lists in nested JSON",
        JSON.stringify({ body: JSON.stringify(headers, null, 2) }),
        JSON.stringify({ body: JSON.stringify(blankedHeaders, null, 2) }),
    ],
    ["JSON", JSON.stringify(settings, null, 2), JSON.stringify(blankedSettings, null, 2)],
    [
        "JSON that is nested twice",
        JSON.stringify({ body: JSON.stringify({ text: JSON.stringify(settings), token: "t" }) }),
        JSON.stringify({ body: JSON.stringify({ text: JSON.stringify(blankedSettings), token: "***" }) }),
    ],
    ["truncated JSON within text", 'saved {"id":7,"secret":"abc', 'saved {"id":7,"secret":"***'],
    [
        "truncated JSON within JSON",
        JSON.stringify({ body: '{"secret":"abc\\', status: 200 }),
        JSON.stringify({ body: '{"secret":"***', status: 200 }),
    ],
    [
        "URLs",
        "ws://{server}/events?id=5&proof=a%2Fb&token=c.d&platform=quorel",
        "ws://{server}/events?id=5&proof=***&token=***&platform=quorel",
    ],
    [
        "the headers of a proxied stream",
        "/proxy?url=a&headers=%7B%22Referer%22%3A%22b%22%7D&x=1 play://open?url=%2Fproxy%3Fheaders%3D%257B%26x%3D1",
        "/proxy?url=a&headers=***&x=1 play://open?url=%2Fproxy%3Fheaders%3D***%26x%3D1",
    ],
    [
        "credentials in URLs, and headers in text",
        "/announce?passkey=abc https://mika:hunter2@nas.example/a curl -H 'Authorization: Bearer abc.def' -v",
        "/announce?passkey=*** https://***@nas.example/a curl -H 'Authorization: Bearer ***' -v",
    ],
    [
        "keys for private trackers in parameters",
        "/download?id=7&authkey=a&torrent_pass=b /rss?rsskey=c&sort=new",
        "/download?id=7&authkey=***&torrent_pass=*** /rss?rsskey=***&sort=new",
    ],
    [
        "keys for private trackers in paths",
        "http://t.example:80/0123456789abcdef0123/announce magnet:?tr=https%3A%2F%2Ft.example%2Fannounce%2F0123456789abcdef0123",
        "http://t.example:80/***/announce magnet:?tr=https%3A%2F%2Ft.example%2Fannounce%2F***",
    ],
    [
        "keys for private trackers in a magnet link within another URL",
        "play://open?url=magnet%3A%3Ftr%3Dhttps%253A%252F%252Ft.example%252F0123456789abcdef0123%252Fannounce%26dn%3Da",
        "play://open?url=magnet%3A%3Ftr%3Dhttps%253A%252F%252Ft.example%252F***%252Fannounce%26dn%3Da",
    ],
    ["form data", "password=a%2Fb&host=nas&pass-token=c", "password=***&host=nas&pass-token=***"],
    ["form data in JSON", '{"body":"password=a&host=nas"}', '{"body":"password=***&host=nas"}'],
    [
        "the callback URL of a login",
        "http://{client}/auth#access_token=abc&expires=9",
        "http://{client}/auth#access_token=***&expires=9",
    ],
    [
        "URLs within markup, JSON and other URLs",
        String.raw`<img src="/a?x=1&amp;token=b"> "/a?x=1\u0026token=b\u0026y=2" play://open?url=http%3A%2F%2Fa%3Ftoken%3Db%26y%3D2`,
        String.raw`<img src="/a?x=1&amp;token=***"> "/a?x=1\u0026token=***\u0026y=2" play://open?url=http%3A%2F%2Fa%3Ftoken%3D***%26y%3D2`,
    ],
    ["similar text without secrets", alike, alike],
])("redacts only secrets: %s", (_, value, expected) => {
    expect(redactSecrets(value)).toEqual(expected)
})
