import { expect, test, vi } from "vitest"
import { getDestination } from "./client-address"

vi.mock("electron", () => ({}))

test.each([
    ["app://-", "client"],
    ["app://-/entry?id=1#top", "client"],
    ["about:blank", "own window"],
    ["blob:app://-/6f1c", "own window"],
    ["blob:https://example.org/6f1c", "nowhere"],
    ["https://example.org/app://-", "system"],
    ["http://127.0.0.1:43211", "system"],
    ["mailto:someone@example.org", "system"],
    ["vlc://http://127.0.0.1:43211/stream", "system"],
    ["app://other/entry", "nowhere"],
    ["file:///etc/passwd", "nowhere"],
    ["data:text/html,<p>", "nowhere"],
    ["JavaScript:alert(1)", "nowhere"],
    ["no address", "nowhere"],
])("the destination of %s is: %s", (address, destination) => {
    expect(getDestination(address)).toBe(destination)
})
