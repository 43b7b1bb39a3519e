import { place } from "@/ui/layout/place"

// What other features show inside the player.

/** What a stream is waiting for. */
export const StreamStatusPill = place<{ isNativePlayerComponent: "control-bar"; show: boolean }>()
export const WatchPartyChat = place<{ layout: "videocore" }>()
