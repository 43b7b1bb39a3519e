import { expect, test } from "vitest"
import { API_ENDPOINTS } from "./endpoints"

interface Operation {
    key: string
    methods: readonly string[]
    endpoint: string
}

const operations = Object.entries(API_ENDPOINTS).flatMap(([group, members]) =>
    Object.entries<Operation>(members).map(([name, operation]) => ({ group, name, ...operation })),
)

test("every operation has a key of its own and a path of the server's API", () => {
    const keys = operations.map(({ key }) => key)
    expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([])
    expect(operations.filter(({ endpoint }) => !endpoint.startsWith("/api/v1/"))).toEqual([])
})

test("a key names the group, then the operation letter by letter", () => {
    for (const { group, name, key } of operations.filter((operation) => operation.group !== "MAL")) {
        const groupPart = group.split("_").join("-")
        expect(key.startsWith(`${groupPart}-`)).toBe(true)
        const operationPart = key.slice(groupPart.length + 1)
        const restored = operationPart.replace(/(^|-)(\w)/g, (_, __, letter: string) => letter.toUpperCase())
        expect(restored).toBe(name)
    }
})

test.each([
    [API_ENDPOINTS.ANIME_ENTRIES.GetAnimeEntry.key, "ANIME-ENTRIES-get-anime-entry"],
    [API_ENDPOINTS.STATUS.GetCPUProfile.key, "STATUS-get-c-p-u-profile"],
    [API_ENDPOINTS.STATUS.ForceGC.key, "STATUS-force-g-c"],
    [API_ENDPOINTS.MAL.MALAuth.key, "MAL-mal-auth"],
    [API_ENDPOINTS.MAL.EditMALListEntryProgress.key, "MAL-edit-mal-list-entry-progress"],
    [API_ENDPOINTS.MAL.MALLogout.key, "MAL-mal-logout"],
])("%s", (key, expected) => {
    expect(key).toBe(expected)
})

test("an operation that accepts two methods names the one to use first", () => {
    expect(API_ENDPOINTS.ANILIST.GetAnimeCollection.methods).toEqual(["GET", "POST"])
})
