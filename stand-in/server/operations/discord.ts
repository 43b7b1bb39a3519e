import type { Operations } from "../operation"

/** There is no Discord to tell. */
export const discordOperations: Operations<"DISCORD"> = {
    SetDiscordMangaActivity() {},
    CancelDiscordActivity() {},
}
