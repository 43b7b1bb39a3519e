import type { AutoDownloaderItem } from "../records/auto-downloader"
import { query } from "./hook-factories"

/** Every page counts them. */
export const useGetAutoDownloaderItems = query(
    "AUTO_DOWNLOADER",
    "GetAutoDownloaderItems",
).returnsList<AutoDownloaderItem>()
