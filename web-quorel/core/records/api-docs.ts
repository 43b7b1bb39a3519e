import type { Received } from "./received"

export type ApiDocsParam = Received<{
    name: string
    required: boolean
    typescriptType: string
    descriptions: string[]
}>

export type ApiDocsBodyField = Received<{
    /** The member's name in the request's body. */
    jsonName: string
    required: boolean
    typescriptType: string
    descriptions: string[]
}>

/** What answers one operation of the server. */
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

/** A source file of the server. */
export type ApiDocsFile = Received<{
    filename: string
    handlers: ApiDocsHandler[]
}>
