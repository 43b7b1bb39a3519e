import type { AutoDownloaderItem } from "../records/auto-downloader"
import { query } from "./hook-factories"

/** This hook has its own file because every page uses it to show the number of items. */
export const useGetAutoDownloaderItems = query(
    "AUTO_DOWNLOADER",
    "GetAutoDownloaderItems",
).returnsList<AutoDownloaderItem>()
