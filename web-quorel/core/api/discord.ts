/*
 * Sets a manga activity in Discord and cancels the current activity, without success steps for
 * either mutation.
 */
import type { SetDiscordMangaActivityRequest } from "../records/playback-request"
import { mutation } from "./hook-factories"

export const useSetDiscordMangaActivity = mutation(
    "DISCORD",
    "SetDiscordMangaActivity",
).sends<SetDiscordMangaActivityRequest>()

export const useCancelDiscordActivity = mutation("DISCORD", "CancelDiscordActivity").sends()
