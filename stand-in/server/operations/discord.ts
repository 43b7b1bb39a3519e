import type { Operations } from "../operation"

/** Does nothing, because there is no connection to Discord. */
export const discordOperations: Operations<"DISCORD"> = {
    SetDiscordMangaActivity() {},
    CancelDiscordActivity() {},
}
