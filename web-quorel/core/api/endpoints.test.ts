/*
 * Checks the generated endpoint table as a whole and then a few keys by value. The table is
 * flattened into one list first, so a new operation is covered without a change here.
 */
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

test("every operation has a unique key and a path in the server's API", () => {
    const keys = operations.map(({ key }) => key)
    // Keeps the keys whose first occurrence is at another index, so a failure lists the duplicates
    // themselves.
    expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([])
    expect(operations.filter(({ endpoint }) => !endpoint.startsWith("/api/v1/"))).toEqual([])
})

test("a key consists of the group and the operation, with a hyphen before each capital letter, except in the MAL group", () => {
    // MAL keys can't be restored, because "mal-auth" would become "MalAuth" and not "MALAuth".
    for (const { group, name, key } of operations.filter((operation) => operation.group !== "MAL")) {
        const groupPart = group.split("_").join("-")
        expect(key.startsWith(`${groupPart}-`)).toBe(true)
        const operationPart = key.slice(groupPart.length + 1)
        // Reverses the key's construction: "get-c-p-u-profile" becomes "GetCPUProfile" again.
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
])("creates the key %s", (key, expected) => {
    expect(key).toBe(expected)
})

test("an operation with two methods lists the default method first", () => {
    // The order matters because callers take `methods[0]` as the default.
    expect(API_ENDPOINTS.ANILIST.GetAnimeCollection.methods).toEqual(["GET", "POST"])
})
