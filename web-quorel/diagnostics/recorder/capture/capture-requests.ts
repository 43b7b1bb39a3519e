import { redactSecrets } from "@/core/browser/redact-secrets"
import type { NetworkLogEntry } from "@/core/records/issue-report"
import type { RecordedLogs } from "../recorded-logs"
import { EXTENSION_PREFERENCES } from "./extension-preferences"
import { getRecordedPageUrl, getRecordedRequestUrl } from "./page-address"

const LONGEST_PREVIEW = 500_000
const GAP = "..."

type Request = Pick<NetworkLogEntry, "method" | "url" | "status" | "duration" | "dataPreview" | "body" | "type">

/**
 * Records requests by `fetch` and `XMLHttpRequest` once they have a response. Returns a function that stops the
 * recording.
 */
export function captureRequests(logs: RecordedLogs): () => void {
    const { open, send } = XMLHttpRequest.prototype
    const ownFetch = window.fetch
    const record = (request: Request) => recordNetworkEntry(logs, request)

    const opened = new WeakMap<XMLHttpRequest, Pick<Request, "method" | "url">>()
    XMLHttpRequest.prototype.open = function (this: XMLHttpRequest, ...request: Parameters<typeof open>) {
        const [method, url] = request
        opened.set(this, { method, url: String(url) })
        open.apply(this, request)
    } as typeof open
    XMLHttpRequest.prototype.send = function (this: XMLHttpRequest, body) {
        const sentAt = Date.now()
        const onLoad = () => {
            const request = opened.get(this)
            if (!request) return
            const { status } = this
            const sent = body === undefined || body === null ? "" : (JSON.stringify(body) ?? "")
            record({
                type: "xhr",
                ...request,
                status,
                duration: Date.now() - sentAt,
                dataPreview: previewReply(this),
                body: sent,
            })
        }
        this.addEventListener("load", onLoad, { once: true })
        send.call(this, body)
    }

    window.fetch = async (input, init) => {
        const calledAt = Date.now()
        const response = await ownFetch(input, init)
        void previewResponse(response).then(
            (dataPreview) =>
                record({
                    type: "fetch",
                    method: init?.method ?? "GET",
                    url: input instanceof Request ? input.url : String(input),
                    status: response.status,
                    duration: Date.now() - calledAt,
                    dataPreview,
                    body: init?.body ? String(init.body) : "",
                }),
            () => {},
        )
        return response
    }

    return () => {
        Object.assign(XMLHttpRequest.prototype, { open, send })
        window.fetch = ownFetch
    }
}

function recordNetworkEntry(logs: RecordedLogs, { url: address, body, ...request }: Request): void {
    const url = getRecordedRequestUrl(address)
    if (!url) return
    const entry: NetworkLogEntry = {
        ...request,
        url,
        body: redactSecrets(body),
        ...(url.includes(EXTENSION_PREFERENCES) && { body: "", dataPreview: "" }),
        pageUrl: getRecordedPageUrl(),
        timestamp: new Date().toISOString(),
    }
    logs.networkLogs.push(entry)
    logs.rrwebEvents.push({ type: 5, data: { tag: "network", payload: entry }, timestamp: Date.now() })
}

const isText = (contentType: string) => contentType.includes("application/json") || contentType.includes("text/")

function previewReply(request: XMLHttpRequest): string {
    if (!isText(request.getResponseHeader("content-type") ?? "")) return ""
    // `responseText` is available only for these response types.
    if (request.responseType !== "" && request.responseType !== "text") return ""
    return shortenAround(redactSecrets(request.responseText))
}

/**
 * Returns the text or JSON of a response, shortened if necessary. Doesn't read other content, because it may be a video
 * that is still streaming.
 */
async function previewResponse(response: Response): Promise<string> {
    const contentType = response.headers.get("content-type")
    if (contentType && !isText(contentType)) return ""
    const text = redactSecrets(await response.clone().text())
    return contentType ? shortenEnd(text) : shortenAround(text)
}

function shortenAround(text: string): string {
    if (text.length < LONGEST_PREVIEW) return text
    const half = LONGEST_PREVIEW / 2
    return text.slice(0, half - 1) + GAP + text.slice(-(half - 2))
}

function shortenEnd(text: string): string {
    return text.length < LONGEST_PREVIEW ? text : text.slice(0, LONGEST_PREVIEW - GAP.length) + GAP
}
