import { storedAtom } from "@/core/state/stored-atom"

/** Ids of what the user has dismissed on this device, as long as the server serves it. */
export const dismissedAnnouncementsAtom = storedAtom<string[]>("tov-dismissed-announcements", [])
