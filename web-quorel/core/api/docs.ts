/*
 * Queries the server's API documentation as a list of files.
 */
import type { ApiDocsFile } from "../records/api-docs"
import { query } from "./hook-factories"

export const useGetDocs = query("DOCS", "GetDocs").returnsList<ApiDocsFile>()
