import { storedAtom } from "@/core/state/stored-atom"

/**
 * IDs of the announcements that the user has dismissed on this device. An ID is removed once the server no longer sends
 * its announcement.
 */
export const dismissedAnnouncementsAtom = storedAtom<string[]>("tov-dismissed-announcements", [])
