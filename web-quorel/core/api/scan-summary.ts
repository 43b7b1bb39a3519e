import type { ScanSummaryItem } from "../records/scan-summary"
import { query } from "./hook-factories"

/** The latest scan comes last. */
export const useGetScanSummaries = query("SCAN_SUMMARY", "GetScanSummaries").returnsList<ScanSummaryItem>()
