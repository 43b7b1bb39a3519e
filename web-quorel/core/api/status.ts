import type { ServerStatus } from "../records/server-status"
import { query } from "./hook-factories"

/** The server may still be starting, so the first failures are expected. */
export const useGetStatus = query("STATUS", "GetStatus").returns<ServerStatus>({
    retry: 6,
    retryDelay: 1000,
    muteError: true,
})
