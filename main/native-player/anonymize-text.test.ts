import { homedir } from "node:os"
import { expect, test, vi } from "vitest"
import { toAnonymizedText } from "./anonymize-text"
import { getLiteralLogRedactions, getPathVariants, type LiteralLogRedaction } from "./literal-redactions"

vi.mock("electron", () => ({ app: { getPath: () => "/home/mika" } }))
vi.mock("node:os", async (actual) => ({ ...(await actual<object>()), hostname: () => "Attic" }))

const JWT = "eyJhbGciOiJIUzI1NiJ9.eyJ1c2VyIjoibWlrYSJ9.abc-DEF_123"

test.each([
    ["https://mika:hunter2@nas.example/film.mkv", "https://<USER>:<REDACTED>@nas.example/film.mkv"],
    ["GET /stream?path=a&token=abc.def&x=1#end", "GET /stream?path=a&token=<REDACTED>&x=1#end"],
    ["/proxy?url=http%3A%2F%2Fx%3Ftoken%3Dabc", "/proxy?url=http%3A%2F%2Fx%3Ftoken%3D<REDACTED>"],
    ["/announce?passkey=abc&port=1", "/announce?passkey=<REDACTED>&port=1"],
    ["/socket?id=1&proof=s3cret", "/socket?id=1&proof=<REDACTED>"],
    ["my_password = hunter2, next", "my_password = <REDACTED>, next"],
    [`{"apiKey":"two words, and; more","next":1}`, `{"apiKey":"<REDACTED>","next":1}`],
    [String.raw`"{\"session_id\":\"a b\",\"next\":1}"`, String.raw`"{\"session_id\":\"<REDACTED>\",\"next\":1}"`],
    [String.raw`passwd="say \"friend\" twice" next`, `passwd="<REDACTED>" next`],
    ["password='cut off", "password='<REDACTED>"],
    ["X-Tovarin-Token: abc", "X-Tovarin-Token: <REDACTED>"],
    [`{"X-Tovarin-Token":["abc", "def"],"next":1}`, `{"X-Tovarin-Token":<REDACTED>,"next":1}`],
    ["'x-tovarin-client-id-proof': 'abc'", "'x-tovarin-client-id-proof': '<REDACTED>'"],
    ["authorization: Bearer abc", "authorization: <REDACTED>"],
    ["Authorization: Basic bWlrYTpodW50ZXIy", "Authorization: <REDACTED>"],
    [`Authorization: Digest username="m", response="abc"\nnext`, "Authorization: <REDACTED>\nnext"],
    [`{ authorization: 'Bearer abc', next: 1 }`, `{ authorization: '<REDACTED>', next: 1 }`],
    [`Cookie: a=b; c="d e"\r\nnext`, "Cookie: <REDACTED>\r\nnext"],
    ["password:\nnext", "password:\nnext"],
    [`signed in with ${JWT}.`, "signed in with <JWT>."],
    ["mail <mika.s+x@post.example>", "mail <<EMAIL>>"],
    [String.raw`C:\Users\mika\x and d:\\Users\\mika`, String.raw`C:\Users\<USER>\x and d:\\Users\\<USER>`],
    ["?path=%2Fhome%2Fmika%2Fx C%3A%5CUsers%5Cmika%5Cx", "?path=%2Fhome%2F<USER>%2Fx C%3A%5CUsers%5C<USER>%5Cx"],
    [`{"token":"abc","tokens":2}`, `{"token":"<REDACTED>","tokens":2}`],
    ["/home/mika/x /Users/mika /media/home", "/home/<USER>/x /Users/<USER> /media/home"],
    [`login: mika, user_agent=x "user":"mika"`, `login: <USER>, user_agent=x "user":"<USER>"`],
    ["machine=nas; device='nas'", "machine=<HOST>; device='<HOST>'"],
    ["00:1a:2B:3c:4d:5e 00-1a-2b-3c-4d-5e 12:34:56", "<MAC> <MAC> 12:34:56"],
    [
        "192.168.1.20:80 127.0.0.1 127.9.9.9 0.0.0.0 300.1.1.1 01.2.3.4",
        "<IPV4>:80 127.0.0.1 127.9.9.9 0.0.0.0 300.1.1.1 01.2.3.4",
    ],
    ["[fe80::1ff:fe23]:80 ::1 :: 2001:db8:0:0:0:0:0:1 std::map", "[<IPV6>]:80 ::1 :: <IPV6> std::map"],
])("anonymizes %s", (line, anonymized) => {
    expect(toAnonymizedText(line, [])).toBe(anonymized)
})

const rule = (value: string, flags: Partial<LiteralLogRedaction>): LiteralLogRedaction => ({
    value,
    replacement: "<USER>",
    caseInsensitive: false,
    wholeToken: false,
    pathPrefix: false,
    ...flags,
})

test.each([
    [
        rule("/srv/mika", { pathPrefix: true }),
        "/srv/mika/x;/srv/mika /srv/mikado /srv/mika.old",
        "<USER>/x;<USER> /srv/mikado /srv/mika.old",
    ],
    [
        rule("mika", { wholeToken: true }),
        "mika mika mikado Mika x-mika (mika) %2Fmika%2F",
        "<USER> <USER> mikado Mika x-mika (<USER>) %2F<USER>%2F",
    ],
    [rule("m.ka", { caseInsensitive: true }), "xM.KAx mika", "x<USER>x mika"],
])("replaces the known value %o", (literal, line, anonymized) => {
    expect(toAnonymizedText(line, [literal])).toBe(anonymized)
})

test("returns a folder's path with different separators", () => {
    expect(getPathVariants(" C:\\Users/mika\\ ")).toEqual([
        "C:\\Users/mika",
        "C:/Users/mika",
        "C:\\Users\\mika",
        "C:\\\\Users/mika",
    ])
    expect(getPathVariants("/")).toEqual([])
})

test("replaces this machine's folders and names, the longest first", () => {
    vi.stubEnv("USER", "mika")
    vi.stubEnv("LOGNAME", "mi")
    const rules = getLiteralLogRedactions()
    vi.unstubAllEnvs()
    const line = `/home/mika/x ${homedir()}/y mika mi attic.lan ATTIC`
    expect(toAnonymizedText(line, rules)).toBe("<HOME>/x <HOME>/y <USER> mi attic.lan <HOST>")
    const lengths = rules.map(({ value }) => value.length)
    expect(lengths).toEqual(lengths.toSorted((one, other) => other - one))
})
