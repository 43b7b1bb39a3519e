import { atom } from "jotai"
import type { MangaEntryProviders } from "@/manga/preferences/manga-preferences"

/** The source of each manga before the user replaced them all. Null if there is nothing to undo. Lost on reload. */
export const mangaSourcesUndoAtom = atom<MangaEntryProviders | null>(null)
