import type { Received } from "./received"

export type ApiDocsParam = Received<{
    name: string
    required: boolean
    typescriptType: string
    descriptions: string[]
}>

export type ApiDocsBodyField = Received<{
    /** Name of the field in the request body. */
    jsonName: string
    required: boolean
    typescriptType: string
    descriptions: string[]
}>

/** The server's handler for an API endpoint. */
export type ApiDocsHandler = Received<{
    name: string
    api: Received<{
        methods: string[]
        endpoint: string
        summary: string
        descriptions: string[]
        params: ApiDocsParam[]
        bodyFields: ApiDocsBodyField[]
        returnTypescriptType: string
    }>
}>

/** A server source file that contains API handlers. */
export type ApiDocsFile = Received<{
    filename: string
    handlers: ApiDocsHandler[]
}>
