import { waitFor } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { createRecordedLogs } from "../recorded-logs"
import { captureRequests } from "./capture-requests"

const reply = vi.fn<(...request: unknown[]) => Response>()
const logs = createRecordedLogs()
let end = () => {}

afterEach(() => {
    end()
    logs.networkLogs.length = 0
    vi.unstubAllGlobals()
})

async function request(url: string, response = new Response("{}"), init?: RequestInit): Promise<Response> {
    vi.stubGlobal("fetch", reply.mockReturnValueOnce(response))
    end = captureRequests(logs)
    return fetch(url, init)
}

const typed = (body: string, type: string) => new Response(body, { headers: { "Content-Type": type } })

test.each([
    ["/fonts/roboto.ttf", undefined],
    ["/api/v1/status?token=abc", "{client}/api/v1/status?token=***"],
    ["//other.example/x", "{server}/x"],
    ["http://127.0.0.1:43211/api/v1/status", "{server}/api/v1/status"],
])("records a request to %s as %s", async (url, noted) => {
    await request(url)
    await request("/api/later")
    const urls = () => logs.networkLogs.map((entry) => entry.url)
    await waitFor(() => expect(urls()).toContain("http://{client}/api/later"))
    expect(urls()).toEqual([...(noted ? [`http://${noted}`] : []), "http://{client}/api/later"])
})

test("records a video response without reading its content", async () => {
    const video = typed("film", "video/mp2t")
    const clone = vi.spyOn(video, "clone")
    expect(await request("http://server/film.ts", video)).toBe(video)
    await waitFor(() => expect(logs.networkLogs).toMatchObject([{ dataPreview: "", method: "GET", status: 200 }]))
    expect(clone).not.toHaveBeenCalled()
})

test("records a shortened response and a request without secrets, but changes neither", async () => {
    const long = typed("x".repeat(500_000), "text/plain")
    const init = { method: "POST", body: JSON.stringify({ password: "open sesame" }) }
    const response = await request("http://server/login", long, init)
    expect(reply).toHaveBeenLastCalledWith("http://server/login", init)
    expect(await response.text()).toHaveLength(500_000)
    await waitFor(() => expect(logs.networkLogs).toHaveLength(1))
    expect(logs.networkLogs[0]).toMatchObject({ method: "POST", body: '{"password":"***"}' })
    expect(logs.networkLogs[0]?.dataPreview).toBe(`${"x".repeat(499_997)}...`)
})

test("records requests by XMLHttpRequest without changing them", () => {
    const send = vi.spyOn(XMLHttpRequest.prototype, "send").mockReturnValue()
    const open = vi.spyOn(XMLHttpRequest.prototype, "open").mockReturnValue()
    end = captureRequests(logs)
    const segment = new XMLHttpRequest()
    segment.open("PUT", "http://server/segment", true)
    segment.send("content")
    segment.dispatchEvent(new Event("load"))
    expect(open).toHaveBeenCalledWith("PUT", "http://server/segment", true)
    expect(send).toHaveBeenCalledWith("content")
    expect(logs.networkLogs).toMatchObject([{ method: "PUT", url: "http://{server}/segment", body: '"content"' }])
})

test("doesn't record the values of extension preferences", async () => {
    const body = JSON.stringify({ values: { fish: "open sesame" } })
    await request("http://server/api/v1/extensions/user-config", typed(body, "application/json"), {
        method: "POST",
        body,
    })
    await vi.waitFor(() => expect(logs.networkLogs).toMatchObject([{ method: "POST", body: "", dataPreview: "" }]))
})
