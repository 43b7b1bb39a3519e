import { API_ENDPOINTS } from "@/core/api/endpoints"
import type { ApiDocsFile, ApiDocsHandler } from "@/core/records/api-docs"
import type { Operations } from "../operation"

/** Overrides parts of the documentation that is generated from the operations' names and URLs. */
const DETAILS: { [name: string]: ApiDocsHandler["api"] } = {
    GetAnimeEntry: {
        summary: "returns an anime with its files and episodes.",
        descriptions: ["The anime need not be in the library.", "Its episodes come from AniList and AniDB."],
        returnTypescriptType: "AnimeEntry",
    },
    UpdateAnimeEntryProgress: {
        summary: "updates the progress of an anime.",
        descriptions: ["This also tells the other lists that the user has linked."],
        bodyFields: [
            { jsonName: "mediaId", required: true, typescriptType: "number", descriptions: ["The AniList id."] },
            { jsonName: "malId", required: false, typescriptType: "number" },
            { jsonName: "episodeNumber", required: true, typescriptType: "number" },
        ],
        returnTypescriptType: "boolean",
    },
}

function describeHandler(name: string, methods: readonly string[], endpoint: string): ApiDocsHandler {
    const params = [...endpoint.matchAll(/\{(\w+)\}/g)].map(([, param]) => ({
        name: param,
        required: true,
        typescriptType: param === "id" ? "number" : "string",
    }))
    const words = name.replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`).trim()
    const api = { methods: [...methods], endpoint, summary: `${words}.`, params, returnTypescriptType: "unknown" }
    return { name: `Handle${name}`, api: { ...api, ...DETAILS[name] } }
}

export const docsOperations: Operations<"DOCS"> = {
    GetDocs: (): ApiDocsFile[] =>
        Object.entries(API_ENDPOINTS).map(([group, operations]) => ({
            filename: `${group.toLowerCase()}.go`,
            handlers: Object.entries(operations).map(([name, { methods, endpoint }]) =>
                describeHandler(name, methods, endpoint),
            ),
        })),
}
