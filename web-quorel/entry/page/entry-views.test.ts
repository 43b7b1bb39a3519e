import { expect, test } from "vitest"
import type { ServerStatus } from "@/core/records/server-status"
import type { AnimeEntryPageView } from "./entry-page-view"
import { getEnabledViews } from "./entry-views"

test.each<[ServerStatus, AnimeEntryPageView[]]>([
    [{ settings: {}, torrentstreamSettings: { enabled: false }, debridSettings: { enabled: false } }, ["library"]],
    [{ torrentstreamSettings: { enabled: true } }, ["library", "torrentstream"]],
    [{ debridSettings: { enabled: true } }, ["library", "debridstream"]],
    [{ settings: { library: { enableOnlinestream: true } } }, ["library", "onlinestream"]],
])("the server status %j enables the views %j", (status, views) => {
    expect(getEnabledViews(status)).toEqual(views)
})
