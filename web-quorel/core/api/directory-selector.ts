import type { DirectoryLookup } from "../records/directory-lookup"
import { query } from "./hook-factories"

/** Looks a path up on the server's machine. What it found for the last one stays until the answer is there. */
export const useDirectorySelector = query("DIRECTORY_SELECTOR", "DirectorySelector")
    .sends<{ input: string }>(({ input }) => [input])
    .returns<DirectoryLookup>({ muteError: true, placeholderData: (previous) => previous })
