import type { AutoDownloaderItem } from "../records/auto-downloader"
import { query } from "./hook-factories"

/** This hook has its own file, because the main layout loads it, unlike the auto downloader's other hooks. */
export const useGetAutoDownloaderItems = query(
    "AUTO_DOWNLOADER",
    "GetAutoDownloaderItems",
).returnsList<AutoDownloaderItem>()
