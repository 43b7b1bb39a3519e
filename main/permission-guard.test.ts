import { expect, test, vi } from "vitest"
import { guardPermissions } from "./permission-guard"

const { defaultSession } = vi.hoisted(() => ({
    defaultSession: { setPermissionCheckHandler: vi.fn(), setPermissionRequestHandler: vi.fn() },
}))
vi.mock("electron", () => ({ session: { defaultSession } }))

test.each([
    ["media", "app://-/entry?id=1", true],
    ["geolocation", "http://127.0.0.1:8080/", false],
    ["media", "https://example.org/embed/app://-", false],
    // Iframes with a plugin's page have this URL.
    ["clipboard-read", "about:srcdoc", false],
    ["clipboard-sanitized-write", "http://127.0.0.1:8080/", true],
    ["fullscreen", "https://example.org/embed", true],
])("%s for %s is granted: %s", (permission, requestingUrl, isGranted) => {
    guardPermissions()
    const decide = vi.fn()
    defaultSession.setPermissionRequestHandler.mock.lastCall?.[0]({}, permission, decide, { requestingUrl })
    expect(decide).toHaveBeenCalledWith(isGranted)
    const [check] = defaultSession.setPermissionCheckHandler.mock.lastCall ?? []
    expect(check({}, permission, "", { requestingUrl })).toBe(isGranted)
    expect(check(null, permission, requestingUrl, {})).toBe(isGranted)
})
